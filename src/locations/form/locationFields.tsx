/*
 * Small pieces that location forms are put together from: inputs bound to the form by their
 * `name`, a read-only email line and an icon with an explanation. They hold no state of their own.
 */
import InfoOutlinedIcon from "@mui/icons-material/InfoOutlined";
import Chip from "@mui/material/Chip";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { FormField } from "~/ui/form/FormField";
import { Explanation } from "~/ui/text/Explanation";
import { FieldRow } from "./FormCard";
import { nameField } from "./nameField";

/**
 * The limits and messages come from `nameField()`, spread last so that it would win over a prop of
 * the same name set here.
 */
export function LocationNameField({ isPro }: { isPro: boolean }) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <FormField id="location-info-name" name="name" label="Location Name" {...nameField()} />
      {isPro && <Chip label="PRO" size="small" color="success" />}
    </Stack>
  );
}

/**
 * Stops typing at 64 characters. It adds no validation rule, so there is no message for it.
 */
const shortText = { htmlInput: { maxLength: 64 } };

/** Where a device scans the location, it reports the provider itself. */
export function JobAndIspFields({ isDisabledIspName }: { isDisabledIspName?: boolean }) {
  return (
    <FieldRow>
      <FormField id="location-info-job-code" name="jobCode" label="Job Code" slotProps={shortText} />
      <FormField id="location-info-isp-name" name="ispName" label="ISP Name" slotProps={shortText} disabled={isDisabledIspName} />
    </FieldRow>
  );
}

export function LocationEmailField({ email }: { email: string }) {
  return (
    <div>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <Typography variant="caption" color="textSecondary">
          Location email address
        </Typography>
        <InfoTip text="Keystead Connect subscription email account" />
      </Stack>
      <Typography sx={{ overflowWrap: "anywhere" }}>{email}</Typography>
    </div>
  );
}

/**
 * An icon is normally hidden from screen readers and skipped by the Tab key. The role,
 * `aria-hidden` and `tabIndex` make the explanation reachable without a mouse.
 */
export function InfoTip({ text }: { text: string }) {
  return (
    <Explanation title={text}>
      <InfoOutlinedIcon role="img" aria-hidden={false} tabIndex={0} fontSize="small" color="info" />
    </Explanation>
  );
}
