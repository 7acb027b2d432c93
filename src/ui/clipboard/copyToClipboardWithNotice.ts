import { copyText } from "~/services/phone/copyText";

export type NotificationFn = (message: string, variant: "success" | "error") => void;

/** Announces `message` only for a copy that has worked. */
export async function copyToClipboardWithNotice(text: string, message: string, notify: NotificationFn) {
  if (await copyText(text)) notify(message, "success");
  else notify("The clipboard is not available", "error");
}
