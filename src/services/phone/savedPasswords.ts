import { WEB_DOMAIN } from "./webDomain";

export const savedPasswords = {
  /** Has iOS offer to keep the login in its password store; settles when the user has answered. */
  async offerToSave({ username, password }: { username: string; password: string }) {
    const { SavePassword } = await import("@capgo/capacitor-autofill-save-password");
    await SavePassword.promptDialog({ username, password, url: WEB_DOMAIN });
  },
};
