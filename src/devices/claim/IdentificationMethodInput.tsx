/*
 * Renders what the user must do for the chosen claim method. A method proved by a value gets a
 * text field with a Verify button, one with steps gets a numbered list while its window is open,
 * and one with neither shows a tick once verified. The typed value and the verified state live in
 * `flow`; only the flag for a running check is kept here.
 */
import CheckCircleIcon from "@mui/icons-material/CheckCircle";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { RestingForm } from "~/ui/form/Resting";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { claimMethodView } from "./claimMethodViews";
import { isValueMethod } from "./FoundDevice";
import type { ClaimFlow } from "./useClaimDeviceFlow";

export function IdentificationMethodInput({ flow, isWindowOpen }: { flow: ClaimFlow; isWindowOpen: boolean }) {
  const { steps } = claimMethodView({ type: flow.claimInfoType });
  if (isValueMethod(flow.claimInfoType)) return <ValueProof flow={flow} />;
  // Without steps the window plays no part. Until the device is verified this yields `false`,
  // which React renders as nothing.
  if (!steps) return flow.isVerified && <Verified />;
  if (!isWindowOpen) return null;
  // With no found device the first step reads "Make sure that the device is powered…". Each step's
  // text is also its key, so no two steps may be worded alike.
  return (
    <Box component="ol" sx={{ pl: 4 }}>
      {[...steps(flow.foundDevice?.model ?? "device"), "Stay on this page: the press is noticed within 15 seconds."].map((step) => (
        <Typography key={step} component="li">
          {step}
        </Typography>
      ))}
    </Box>
  );
}

function ValueProof({ flow }: { flow: ClaimFlow }) {
  const { id, label } = claimMethodView({ type: flow.claimInfoType });
  const [isVerifying, setIsVerifying] = useState(false);

  // The outcome is not read here. It comes back as `flow.isVerified`, which locks the field and
  // puts the tick in the button's place.
  async function verify() {
    setIsVerifying(true);
    await flow.confirmDevice();
    setIsVerifying(false);
  }

  return (
    <Stack component={RestingForm} direction="row" onSubmit={verify} sx={{ alignItems: "center", gap: 2 }}>
      <TextField
        id={`add-device-${id}-value`}
        label={label}
        required
        disabled={flow.isVerified}
        value={flow.claimInfoValue}
        onChange={(event) => flow.update({ claimInfoValue: event.target.value })}
        slotProps={{ htmlInput: { autoComplete: "off", autoCorrect: "off", autoCapitalize: "characters", spellCheck: false } }}
        sx={{ maxWidth: 340 }}
      />
      {flow.isVerified ? (
        <Verified />
      ) : (
        <SubmitButton
          size="medium"
          variant="outlined"
          isButtonEnabled={Boolean(flow.claimInfoValue)}
          isLoading={isVerifying}
          sx={{ flexShrink: 0 }}
        >
          Verify
        </SubmitButton>
      )}
    </Stack>
  );
}

function Verified() {
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      <CheckCircleIcon color="success" />
      <Typography>Verified</Typography>
    </Stack>
  );
}
