/*
 * Draws the consent boxes of the older sign-up page and the dialog for their documents. A press on
 * a document's name runs show, which fetches the text, stores it with its heading and opens the
 * dialog. If the read fails, a warning appears and the dialog stays as it was.
 */
import { useState } from "react";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { ConsentCheckboxes } from "../../terms/ConsentCheckboxes";
import { getPrivacyPolicy, getTermsOfService } from "../../terms/termsRequests";
import { type ConsentDialogContent, consentHeadings } from "../../terms/useConsents";

/**
 * The keys have to match those of consentHeadings, because show looks up both with the same name.
 */
const documents = {
  terms: { read: getTermsOfService, failure: "Error loading Terms of Use" },
  privacy: { read: getPrivacyPolicy, failure: "Error loading Privacy Policy" },
};

const wide = { "& .MuiDialog-paper": { maxWidth: "md" } };

/** Reads a document at each press, and opens the dialog only once it has come. */
export function LegacySignUpConsents() {
  const { enqueueWarningSnackbar } = useSnackbar();
  const { dialog, openDialog, closeDialog } = useDialogState();
  const [shown, setShown] = useState<ConsentDialogContent>();

  async function show(name: keyof typeof documents) {
    try {
      const found = await documents[name].read();
      // Set before the dialog opens, so it doesn't appear without its heading and text. If the
      // read finds no document, the text is empty.
      setShown({ ...consentHeadings[name], content: found?.html ?? "" });
      openDialog([true, "rawHTMLDialog"]);
    } catch {
      enqueueWarningSnackbar(documents[name].failure);
    }
  }

  return (
    <>
      <ConsentCheckboxes ending="" onClickTermsOfService={() => show("terms")} onClickPrivacyPolicy={() => show("privacy")} />
      <DialogHost dialog={dialog} closeDialog={closeDialog} wrapperSx={wide} {...shown} />
    </>
  );
}
