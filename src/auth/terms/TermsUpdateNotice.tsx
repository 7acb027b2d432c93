import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { StepHeading } from "../StepHeading";
import { SupportContacts } from "../SupportContacts";
import { ConsentCheckboxes, type ConsentLinks } from "./ConsentCheckboxes";

export function TermsUpdateNotice(links: ConsentLinks) {
  return (
    <Stack spacing={4}>
      <StepHeading>Updated Terms of Use and Privacy Policy</StepHeading>
      <Typography sx={{ overflowWrap: "break-word" }}>
        The Velmora Terms of Use and Privacy Policy have been updated to account for new features, functionality, and privacy
        considerations. Please review and accept the updated Terms of Use and Privacy Policy to continue to use Velmora.{" "}
        <SupportContacts lead="For more information or questions, call us at" />
      </Typography>
      <ConsentCheckboxes {...links} />
    </Stack>
  );
}
