import { registerPlugin } from "@capacitor/core";
import { WEB_DOMAIN } from "./webDomain";

type Login = { username: string; password: string };

// The plugin is all native code, which the iOS shell brings along.
const SavePassword = registerPlugin<{ promptDialog(login: Login & { url: string }): Promise<void> }>("SavePassword");

export const savedPasswords = {
  /** Has iOS offer to keep the login in its password store; settles when the user has answered. */
  offerToSave: ({ username, password }: Login) => SavePassword.promptDialog({ username, password, url: WEB_DOMAIN }),
};
