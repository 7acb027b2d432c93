import ButtonBase, { type ButtonBaseProps } from "@mui/material/ButtonBase";
import Link from "@mui/material/Link";
import Stack from "@mui/material/Stack";
import type { MouseEvent } from "react";
import { FormField } from "~/ui/form/FormField";

type ShowDocument = (event: MouseEvent) => void;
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

/** A label may hold no button element beside its own control. */
function InlineButton(props: ButtonBaseProps<"span">) {
  return <ButtonBase component="span" disableRipple {...props} />;
}

const inRunningText = { display: "inline", verticalAlign: "baseline", "&:focus-visible": { outline: "2px solid", outlineOffset: 2 } };

function Consent({ name, documentName, onShow }: { name: string; documentName: string; onShow: ShowDocument }) {
  function showWithoutTicking(event: MouseEvent) {
    event.preventDefault();
    onShow(event);
  }

  const label = (
    <>
      I agree to the&nbsp;
      <Link component={InlineButton} aria-haspopup="dialog" onClick={showWithoutTicking} sx={inRunningText}>
        {documentName}
      </Link>
    </>
  );
  return (
    <FormField type="checkbox" name={name} label={label} validation={{ required: true }} slotProps={{ input: { "aria-required": true } }} />
  );
}
