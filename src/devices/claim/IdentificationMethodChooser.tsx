/*
 * Lets the user pick how to prove that the device is at hand, as a select on phones and as cards
 * on wider screens. Both list the same entries and report a press through chooseMethod; the input
 * for the selected method follows below. The minutes left in the identification window feed the
 * descriptions and tell that input whether the window is open.
 */
import MenuItem from "@mui/material/MenuItem";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { SanitizedHtml } from "~/ui/html/SanitizedHtml";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { claimMethodView } from "./claimMethodViews";
import { type ClaimInfo, isWindowMethod } from "./FoundDevice";
import { IdentificationMethodInput } from "./IdentificationMethodInput";
import { OptionCard } from "./OptionCard";
import type { ClaimFlow } from "./useClaimDeviceFlow";
import { useIdentificationCountdown, withCountdown } from "./useIdentificationCountdown";
import { useStepFocus } from "./useStepFocus";

export function IdentificationMethodChooser({ flow }: { flow: ClaimFlow }) {
  // The empty default keeps the select and the radio group controlled while no method is selected.
  const { isVerified, claimInfoType = "", chooseMethod } = flow;
  const headingId = useId();
  // The counterpart of the device information, which passes isVerified: this step is current until
  // the proof is there. The negative tabIndex below lets the container take focus from code.
  const step = useStepFocus(!isVerified);
  const isPhone = useIsBelow("sm");
  const minutesLeft = useIdentificationCountdown(flow.windowEndsAt, isVerified);
  // The type serves as value and key, so an entry without one can't be offered.
  const entries = flow.foundDevice?.claimInfo?.filter((entry) => entry.type) ?? [];
  const chosen = entries.find((entry) => entry.type === claimInfoType);

  function describe(entry: ClaimInfo) {
    // Zero alone means that a window has run out. Other methods, and a window with minutes left,
    // keep their description, with the view's own text before the service's.
    if (!isWindowMethod(entry.type) || minutesLeft !== 0) {
      return withCountdown(claimMethodView(entry).description ?? entry.description ?? "", minutesLeft);
    }
    // Checked before the timeout text, so a proven device isn't reported as expired.
    if (isVerified) return "Device(s) Verified";
    return 'Timeout for Push ID Button device has expired, to run another timeout session press "FIND DEVICE" button';
  }

  // The helper text is rendered as a div because the description is HTML, and block elements would
  // be invalid inside the default paragraph. Zero minutes and no countdown both count as a closed
  // window for the input.
  return (
    <Stack ref={step} tabIndex={-1} spacing={3} sx={{ outline: 0 }}>
      <Typography id={headingId} variant="h5" component="h2">
        Select a method to identify your device
      </Typography>
      {isPhone ? (
        <TextField
          select
          id="add-device-select-identification-method"
          label="Select Method"
          value={claimInfoType}
          disabled={isVerified}
          helperText={chosen && <SanitizedHtml html={describe(chosen)} />}
          slotProps={{ formHelperText: { component: "div" } }}
        >
          {entries.map((entry) => (
            // The select reports no change for the preselected method, though choosing it may be all the proof there is.
            <MenuItem
              key={entry.type}
              id={`add-device-${claimMethodView(entry).id}`}
              value={entry.type}
              onClick={() => chooseMethod(entry)}
            >
              {claimMethodView(entry).label}
            </MenuItem>
          ))}
        </TextField>
      ) : (
        <RadioGroup row id="add-device-identification-method-radio-group" aria-labelledby={headingId} value={claimInfoType} sx={{ gap: 2 }}>
          {entries.map((entry) => {
            const { id, label } = claimMethodView(entry);
            return (
              <OptionCard
                key={id}
                id={`add-device-radio-button-${id}`}
                testId={id}
                value={entry.type}
                title={label}
                disabled={isVerified}
                onChoose={() => chooseMethod(entry)}
                sx={{ flex: "0 1 340px" }}
              >
                <SanitizedHtml html={describe(entry)} />
              </OptionCard>
            );
          })}
        </RadioGroup>
      )}
      <IdentificationMethodInput flow={flow} isWindowOpen={Boolean(minutesLeft)} />
    </Stack>
  );
}
