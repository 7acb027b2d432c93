import { enqueueSnackbar } from "notistack";
import { onBackButton } from "~/services/phone/backButton";

const LAYERS = ".MuiModal-root, [aria-modal=true]";

const topmostLayer = () => [...document.querySelectorAll(LAYERS)].findLast((layer) => !layer.closest("[aria-hidden=true]"));

/** In the phone shell, Back closes the topmost dialog, menu or list as Escape does. What has been typed there survives a first press. */
export function letBackCloseDialogs() {
  const filled = new WeakSet<Element>();

  function noteEntry({ target }: Event) {
    const layer = (target as Element).closest(LAYERS);
    if (layer) filled.add(layer);
  }

  function closeTopmost() {
    const layer = topmostLayer();
    if (!layer) return false;
    if (filled.delete(layer)) {
      enqueueSnackbar("Go back once more to discard what you have entered.", { variant: "warning" });
      return true;
    }
    const target = layer.querySelector(":focus") ?? layer;
    target.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true, cancelable: true }));
    return true;
  }

  document.addEventListener("input", noteEntry, { capture: true });
  const stopListening = onBackButton(closeTopmost);
  return () => {
    document.removeEventListener("input", noteEntry, { capture: true });
    stopListening();
  };
}
