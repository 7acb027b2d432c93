/*
 * Draws the consent boxes of the newer sign-up page next to the dialog that shows a document, with
 * useConsents supplying the dialog's state, its content and both click handlers.
 */
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { ConsentCheckboxes } from "../terms/ConsentCheckboxes";
import { useConsents } from "../terms/useConsents";

export function SignUpConsents() {
  const { dialog, onCloseDialog, isLoading, contentDialog, onClickTermsOfService, onClickPrivacyPolicy } = useConsents();
  return (
    <>
      <ConsentCheckboxes ending="" onClickTermsOfService={onClickTermsOfService} onClickPrivacyPolicy={onClickPrivacyPolicy} />
      <DialogHost dialog={dialog} closeDialog={onCloseDialog} isLoading={isLoading} {...contentDialog} />
    </>
  );
}
