/**
 * Texts for choosing the home screen icon: title and notes, the message for a change that failed,
 * and a label with a subtitle for each of three icons.
 */
export const appIcon = {
  title: "App Icon",
  // Also the subtitle of the settings row.
  description: "Change the home screen icon",
  launcherNote: "Some home screens keep showing the old icon for a while.",
  changeFailedTitle: "Couldn't change icon",
  changeFailedMessage:
    "Your phone didn't change the icon just now. Pellmora will try again the next time you open it from your home screen.",
  lightLabel: "Light",
  lightSubtitle: "The default Pellmora icon",
  darkLabel: "Dark",
  darkSubtitle: "For dark home screens",
  carbonLabel: "Carbon",
  carbonSubtitle: "To match the Carbon theme",
};
