/**
 * Note for beta testers; the blank line sets the request for feedback apart.
 */
export const beta = {
  dialogTitle: "Thanks for testing",
  dialogMessage:
    "You're using a beta version of Pellmora. Some things may not work as they should yet.\n\nFound a problem, or have an idea? Tell us in Settings › Support.",
  a11yHint: "Opens a note for beta testers",
};
