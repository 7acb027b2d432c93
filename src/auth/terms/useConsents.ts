/*
 * Lets a screen open either legal document in a dialog. A click starts the read, notes which
 * document is wanted and opens the dialog; the content is then derived on each render from that
 * choice and the state of the matching query.
 */
import { type SyntheticEvent, useState } from "react";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { useLazyGetPrivacypolicyV1Query, useLazyGetTermsofserviceV1Query } from "./terms.slice";

export type ConsentDialogContent = { title: string; content: string; closeButtonId: string };

/**
 * Stands in while nothing is chosen or the chosen document has not arrived, so the dialog's props
 * are strings throughout.
 */
const NOTHING_SHOWN: ConsentDialogContent = { title: "", content: "", closeButtonId: "" };
const READ_FAILURE_HTML = "<p>This document could not be read. Please close it and try again.</p>";

export const consentHeadings = {
  terms: { title: "Velmora Terms of Use and Privacy Policy", closeButtonId: "activationScreen_tosButton" },
  privacy: { title: "Velmora Privacy Policy", closeButtonId: "activationScreen_ppButton" },
};

/**
 * Shows the current Terms of Use or Privacy Policy, each read when first asked for. The caller draws
 * `<DialogHost dialog={dialog} closeDialog={onCloseDialog} isLoading={isLoading} {...contentDialog} />`.
 */
export function useConsents() {
  const { dialog, openDialog, closeDialog } = useDialogState();
  const [shown, setShown] = useState<keyof typeof consentHeadings>();
  const [readTerms, terms] = useLazyGetTermsofserviceV1Query();
  const [readPrivacy, privacy] = useLazyGetPrivacypolicyV1Query();
  const read = shown && { terms, privacy }[shown];
  // A document that was read wins over an error. The failure text appears only when there is no
  // document, and undefined means that the read is still under way.
  const content = read?.data?.items?.[0]?.html ?? (read?.isError ? READ_FAILURE_HTML : undefined);

  const show = (name: keyof typeof consentHeadings) => (event: SyntheticEvent) => {
    event.preventDefault();
    // With this argument a document already read is not requested again; a failed read left
    // nothing in the cache, so the next click tries anew.
    const preferCacheValue = true;
    void (name === "terms" ? readTerms : readPrivacy)(undefined, preferCacheValue);
    setShown(name);
    openDialog([true, "rawHTMLDialog"]);
  };

  return {
    isLoading: terms.isFetching || privacy.isFetching,
    contentDialog: shown && content !== undefined ? { ...consentHeadings[shown], content } : NOTHING_SHOWN,
    dialog,
    openDialog,
    closeDialog,
    // Forgets the chosen document as well, which the bare `closeDialog` does not do.
    onCloseDialog() {
      setShown(undefined);
      closeDialog();
    },
    onClickTermsOfService: show("terms"),
    onClickPrivacyPolicy: show("privacy"),
  };
}
