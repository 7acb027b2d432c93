import { getPlatform } from "./platform";

/** Puts the text on the clipboard by the first way that works here. Answers whether any did. */
export async function copyText(text: string, throughShell = getPlatform().isNative): Promise<boolean> {
  try {
    if (throughShell) {
      const { Clipboard } = await import("@capacitor/clipboard");
      await Clipboard.write({ string: text });
    } else {
      await navigator.clipboard.writeText(text);
    }
    return true;
  } catch {
    return copyBySelection(text);
  }
}

/** Pages without https have no clipboard interface. */
function copyBySelection(text: string): boolean {
  const focused = document.activeElement;
  const field = Object.assign(document.createElement("textarea"), { value: text, readOnly: true });
  field.style.cssText = "position: fixed; opacity: 0";
  // An open dialog takes the focus back from anything outside it.
  (focused?.closest("[role=dialog]") ?? document.body).append(field);
  try {
    field.select();
    return document.execCommand("copy");
  } catch {
    return false;
  } finally {
    field.remove();
    if (focused instanceof HTMLElement) focused.focus();
  }
}
