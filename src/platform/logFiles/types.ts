/**
 * Log files that grow by appending. Operations run in the order of their calls and reject on
 * failure.
 */
export interface LogFiles {
  /** Platform that the logs name as their source. */
  platform: "android" | "browser";
  /** Creates a file; false if the name is taken, and the existing file is unchanged. */
  create: (name: string, text: string) => Promise<boolean>;
  /** Text appended while the page is closing is saved too. */
  append: (name: string, text: string) => Promise<void>;
  names: () => Promise<string[]>;
  read: (name: string) => Promise<string>;
  /** Deletes the file; resolves if it doesn't exist. */
  remove: (name: string) => Promise<void>;
  uri: (name: string) => string;
}
