import Button from "@mui/material/Button";
import { useEffect } from "react";
import { UNREACHABLE_TEXT } from "~/services/failure";
import { explainMissingFile, onMissingFileCause } from "~/services/missingFiles";
import { reloadPage } from "~/services/page";
import { useSnackbar } from "./useSnackbar";

const reloadNotice = (reason: string) => (
  <>
    {reason} Save what you are working on, then reload the page.{" "}
    <Button color="inherit" variant="outlined" size="small" onClick={() => reloadPage()} sx={{ position: "relative", zIndex: 1 }}>
      Reload
    </Button>
  </>
);

const notices = {
  updated: reloadNotice("Velmora has been updated."),
  refused: reloadNotice("The missing part can only be loaded with the whole page."),
};

/** Says why something of the application could not be fetched. The place where it is missing says what, and offers another try. */
export function MissingFileNotice() {
  const { enqueueErrorSnackbar, enqueueWarningSnackbar } = useSnackbar();

  useEffect(() => {
    const stopListening = onMissingFileCause((cause) => {
      if (cause === "unreachable") enqueueErrorSnackbar(UNREACHABLE_TEXT);
      else enqueueWarningSnackbar(notices[cause], { key: cause, persist: true });
    });
    const missesCode = (event: Event & { payload?: unknown }) => void explainMissingFile({ failure: event.payload });
    // The page stays readable in another font, and some browsers are told to load none.
    const missesFont = () => void explainMissingFile({ isOptional: true });
    // Raised by the build for every `import()` that fails.
    window.addEventListener("vite:preloadError", missesCode);
    document.fonts?.addEventListener("loadingerror", missesFont);
    return () => {
      stopListening();
      window.removeEventListener("vite:preloadError", missesCode);
      document.fonts?.removeEventListener("loadingerror", missesFont);
    };
  }, [enqueueErrorSnackbar, enqueueWarningSnackbar]);

  return null;
}
