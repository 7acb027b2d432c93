/*
 * Tells the user that the terms have changed and asks for both consents anew. It holds no form and
 * no dialog of its own: the surrounding form takes the checkboxes' values, and the handlers in
 * `links` are handed on.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { StepHeading } from "../StepHeading";
import { SupportContacts } from "../SupportContacts";
import { ConsentCheckboxes, type ConsentLinks } from "./ConsentCheckboxes";

export function TermsUpdateNotice(links: ConsentLinks) {
  // The form that had the focus is gone; reading and tabbing go on from the top.
  const heading = useAutoFocus<HTMLHeadingElement>();
  // The tabIndex of -1 lets a script focus the heading without making it a stop for the Tab key.
  return (
    <Stack spacing={4}>
      <StepHeading ref={heading} tabIndex={-1}>
        Updated Terms of Use and Privacy Policy
      </StepHeading>
      <Typography sx={{ overflowWrap: "break-word" }}>
        The Velmora Terms of Use and Privacy Policy have been updated to account for new features, functionality, and privacy
        considerations. Please review and accept the updated Terms of Use and Privacy Policy to continue to use Velmora.{" "}
        <SupportContacts lead="For more information or questions, call us at" />
      </Typography>
      <ConsentCheckboxes {...links} />
    </Stack>
  );
}
