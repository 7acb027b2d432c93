/*
 * Draws the two consents a form needs, each as a required checkbox with a button in its label that
 * shows the document. What a click on the button opens is up to the caller, who passes both
 * handlers in.
 */
import Stack from "@mui/material/Stack";
import { FormField } from "~/ui/form/FormField";
import { DocumentButton, type ShowDocument } from "./DocumentButton";

export type ConsentLinks = { onClickTermsOfService: ShowDocument; onClickPrivacyPolicy: ShowDocument };

/** The required fields `tos` and `privacypolicy` of the surrounding form. */
export function ConsentCheckboxes({ onClickTermsOfService, onClickPrivacyPolicy, ending = "." }: ConsentLinks & { ending?: string }) {
  return (
    <Stack sx={{ alignItems: "flex-start" }}>
      <Consent name="tos" documentName={`Velmora Terms of Use${ending}`} onShow={onClickTermsOfService} />
      <Consent name="privacypolicy" documentName={`Velmora Privacy Policy${ending}`} onShow={onClickPrivacyPolicy} />
    </Stack>
  );
}

function Consent({ name, documentName, onShow }: { name: string; documentName: string; onShow: ShowDocument }) {
  const label = (
    <>
      I agree to the&nbsp;
      <DocumentButton onShow={onShow}>{documentName}</DocumentButton>
    </>
  );
  // The `required` rule is for the form's validation; `aria-required` tells assistive technology
  // the same on the input.
  return (
    <FormField type="checkbox" name={name} label={label} validation={{ required: true }} slotProps={{ input: { "aria-required": true } }} />
  );
}
