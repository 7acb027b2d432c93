/*
 * Shows the DSP settings of the zone named in the route and saves them as one form. The page first
 * waits for the feature flag, then the inner component waits for the zone's data, and only then is
 * the form mounted, because its default values are made from that data. With the flag on, the
 * basic card offers presets and bands; without it, a notice stands in its place. Crossover and
 * compressor are there in both cases.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useParams } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { AudioPage } from "../AudioPage";
import { CompressorBlock } from "../dsp/CompressorBlock";
import { BasicZoneDspCard, useSelectedPreset } from "./BasicZoneDspCard";
import { CrossoverSettings } from "./CrossoverSettings";
import { useZoneDsp } from "./useZoneDsp";
import { toZoneDspValues } from "./zoneDspValues";

export function ZoneDspSettingsPage() {
  const { zoneId = "" } = useParams();
  const [isDspMlpPlus, isFlagKnown] = useSplitTreatment(FeatureFlag.dspMlpPlus);
  // The key mounts a new form when the zone or the flag's value changes, so nothing edited for one
  // zone is carried over to another.
  return (
    <AudioPage page="zone-settings" title="Zone DSP Settings" parent="create-zones">
      {isFlagKnown ? (
        <ZoneDspForm key={`${zoneId} ${isDspMlpPlus}`} zoneId={zoneId} isDspMlpPlus={isDspMlpPlus} />
      ) : (
        <PageLoadingIndicator />
      )}
    </AudioPage>
  );
}

function ZoneDspForm({ zoneId, isDspMlpPlus }: { zoneId: string; isDspMlpPlus: boolean }) {
  const { read, readMissingBands, handleFormSubmit } = useZoneDsp(useDevice().deviceId, zoneId, isDspMlpPlus);
  // `isFetching` matters even when older data is there: during the new read after a save the form
  // is taken down, and it comes back with default values from the fresh answer.
  if (!read.currentData || read.isFetching) {
    return <WaitOrFailure read={read} text="The zone's settings could not be read." />;
  }
  const { currentZone, presets } = read.currentData;
  // The read succeeded, but no listed zone has the number given in the route.
  if (!currentZone) return <Alert severity="warning">The device has no such zone.</Alert>;

  return (
    <FormV2 defaultValues={toZoneDspValues(read.currentData)} onSuccess={handleFormSubmit}>
      <Stack spacing={4}>
        {isDspMlpPlus ? (
          <BasicZoneDspCard presets={presets} readMissingBands={readMissingBands} />
        ) : (
          <CollapseCard title="Basic Zone DSP Settings">
            <Typography>The zone EQ is not available yet.</Typography>
          </CollapseCard>
        )}
        <CollapseCard title="Advanced Zone DSP Settings">
          <Stack spacing={4}>
            <CrossoverSettings />
            <Divider />
            <CompressorBlock data={currentZone} />
          </Stack>
        </CollapseCard>
      </Stack>
      <Footer />
    </FormV2>
  );
}

function Footer() {
  // Saving waits for the chosen preset: until its details are there, the form can't hold the bands
  // that its name promises.
  const { isMissing: isPresetMissing } = useSelectedPreset();
  return (
    <Stack direction="row" sx={{ justifyContent: "flex-end", flexWrap: "wrap", gap: 3, py: 5 }}>
      <Button size="large" variant="text" disabled>
        Cancel
      </Button>
      <SubmitButton variant="outlined" disabled={isPresetMissing}>
        Save DSP Settings
      </SubmitButton>
      <Button size="large" variant="contained" disabled>
        Add Sources
      </Button>
    </Stack>
  );
}
