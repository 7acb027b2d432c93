import { enqueueSnackbar } from "notistack";
import { tidyText } from "~/ui/fields/tidyText";

const PLAIN_NUMBER = /^[+-]?\d+(?:\.\d+)?$/;

/** A password that is shown is still one. */
const isPassword = ({ type, autocomplete }: HTMLInputElement & { autocomplete: string }) =>
  type === "password" || /password/.test(autocomplete);

/**
 * Copied texts bring blanks along, and the browser fits them to their field in silence: cut at its limit an address or key is
 * another one, and without its comma "1,5" is fifteen. Names and sentences are still cut, since one sees that.
 */
export function guardPastes() {
  function refuse(event: ClipboardEvent, allowed: string) {
    event.preventDefault();
    enqueueSnackbar(`Not pasted: this field takes ${allowed}.`, { variant: "error" });
  }

  /** The command is deprecated, yet only what it writes can be undone by the user. */
  function insert(event: ClipboardEvent, text: string) {
    if (document.execCommand?.("insertText", false, text)) event.preventDefault();
  }

  function guard(event: ClipboardEvent) {
    const field = event.target;
    if (!(field instanceof HTMLInputElement) || event.defaultPrevented) return;
    const copied = event.clipboardData?.getData("text") ?? "";
    const text = isPassword(field) ? copied : tidyText(copied);
    if (field.type === "number") {
      // Written plainly: with a blank or a plus, some browsers read the field as empty.
      return PLAIN_NUMBER.test(text) ? insert(event, String(Number(text))) : refuse(event, "only a number, such as 1.5");
    }

    const { value, maxLength, selectionStart, selectionEnd } = field;
    if (selectionStart === null || selectionEnd === null) return;
    const kept = value.length - (selectionEnd - selectionStart);
    const isCut = maxLength >= 0 && kept + copied.length > maxLength && (isPassword(field) || !/\s/.test(text));
    if (isCut && kept + text.length > maxLength) return refuse(event, `at most ${maxLength} characters`);
    // Beside other text the blanks may belong there.
    if (text !== copied && (isCut || kept === 0)) insert(event, text);
  }

  document.addEventListener("paste", guard);
  return () => document.removeEventListener("paste", guard);
}
