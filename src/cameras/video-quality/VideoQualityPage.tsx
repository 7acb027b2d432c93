/*
 * Shows the main stream's quality and the integration stream's fields, and saves each choice as
 * soon as it is made. One read loads both parts, which are handed down as starting values. From
 * then on each section keeps its own saved state and changes it only after a successful write.
 * While a command runs, the asked value is laid over the saved one, so a refused choice falls back
 * without any undo step.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { storedCameraConfig, useUpdateCameraConfigMutation } from "../config/cameraConfig.slice";
import { withChanges } from "../controls/bindFields";
import { SettingSelect } from "../controls/SettingSelect";
import {
  integrationOptionsOf,
  QUALITY_PROFILES,
  type QualityOptions,
  type StreamValues,
  storedIntegrationStream,
  useSetIntegrationStreamMutation,
  valuesOf,
} from "./integrationStream.slice";

const OUTCOMES = {
  success: "Video quality settings have been updated",
  failure: "Video quality settings could not be updated, please try again later",
};
/**
 * Sets which fields appear and in what order. The keys have to match those made by
 * `integrationOptionsOf`, hence `maxBitRate` and not the service's `bitRateList`.
 */
const INTEGRATION_FIELDS = {
  resolution: "Resolution",
  frameRate: "Frame Rate",
  encodeType: "Encode Type",
  maxBitRate: "Bitrate",
  bitRateType: "Bitrate Type",
};

const selectsStyle = { display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(200px, 1fr))", gap: 4 };

export function VideoQualityPage() {
  const { deviceId } = useDeviceMatch().params;
  // The second read starts only after the first has answered, and a failure of either fails the
  // whole, so the page never gets one part without the other.
  const read = useFreshRead(async () => ({
    integration: integrationOptionsOf(await storedIntegrationStream(deviceId).read()),
    quality: (await storedCameraConfig(deviceId).read()).videoQuality,
  }));
  const loaded = read.currentData;

  return (
    <PageBase page="video-quality" title="Video Quality" lowerSubtitle="Determine video quality that best fits the internet bandwidth">
      <WaitOrFailure read={read} text="The video quality settings could not be read." wait={false} />
      <Typography variant="h4" component="h2" sx={{ my: 4 }}>
        Main Stream
      </Typography>
      {loaded && <MainStream deviceId={deviceId} loaded={loaded.quality} />}
      {read.isFetching && <LinearProgress aria-label="progress-bar-top" />}
      <Typography variant="h4" component="h2" sx={{ mt: 8, mb: 4 }}>
        Integration Stream
      </Typography>
      {loaded && <IntegrationStream deviceId={deviceId} loaded={loaded.integration} />}
      {read.isFetching && <LinearProgress aria-label="progress-bar-bottom" />}
    </PageBase>
  );
}

/**
 * `loaded` only seeds `saved`. `useState` ignores later values, so a repeated page read doesn't
 * replace what a mounted section shows.
 */
function MainStream({ deviceId, loaded }: { deviceId: string; loaded?: string }) {
  const [saved, setSaved] = useState(loaded);
  const [updateConfig] = useUpdateCameraConfigMutation();
  const { run, underWay } = useCommand<string>();

  function choose(videoQuality: string) {
    async function send() {
      // A refused write rejects here and skips `setSaved`, which leaves the former quality to show
      // once the command is over.
      await storedCameraConfig(deviceId).write(() => updateConfig({ deviceId, videoQuality }).unwrap());
      setSaved(videoQuality);
    }
    run({ ...OUTCOMES, asked: videoQuality, send });
  }

  // Unlike the integration selects, this one isn't disabled while a command runs. The newest entry
  // of `underWay` goes before the saved quality.
  return (
    <Box sx={selectsStyle}>
      <VideoQualitySelect title="Quality" values={QUALITY_PROFILES} value={underWay.at(-1) ?? saved} onChange={choose} />
    </Box>
  );
}

/**
 * The state holds choices as well as values, because the answer to a write may change both.
 */
function IntegrationStream({ deviceId, loaded }: { deviceId: string; loaded: QualityOptions }) {
  const [options, setOptions] = useState(loaded);
  const [setStream] = useSetIntegrationStreamMutation();
  const { run, isBusy, underWay } = useCommand<StreamValues>();

  function choose(asked: StreamValues) {
    async function send() {
      // The service takes every field, so the asked one is laid over a fresh copy of the stream.
      // If the camera has meanwhile moved to "h265", asking for "1280x720" sends both; sending the
      // values on screen would put the former encode type back.
      const answer = await storedIntegrationStream(deviceId).change((fresh) => setStream({ deviceId, ...fresh.stream, ...asked }).unwrap());
      setOptions(integrationOptionsOf(answer));
    }
    run({ ...OUTCOMES, asked, send });
  }

  // Lays the asked fields over the saved ones for display only; `options` stays as it was until
  // the answer comes.
  const shown = withChanges(valuesOf(options), underWay);
  // A field that the service doesn't list has no entry in `options`, and its select then appears
  // without choices.
  return (
    <Box sx={selectsStyle}>
      {Object.entries(INTEGRATION_FIELDS).map(([field, title]) => (
        <VideoQualitySelect
          key={field}
          title={title}
          values={options[field]?.values}
          value={shown[field]}
          disabled={isBusy}
          onChange={(value) => choose({ [field]: value })}
        />
      ))}
    </Box>
  );
}

type SelectProps<Value> = { title: string; values?: Value[]; value?: Value; disabled?: boolean; onChange(value: Value): void };

/**
 * Raises the first character of each word and leaves the rest: "variable" becomes "Variable", and
 * "h265" becomes "H265".
 */
const inCapitals = (text: string) => text.replace(/(^|\s)\S/g, (first) => first.toUpperCase());

/** "custom" was set in the camera's own interface: it can stand, but not be chosen. */
function VideoQualitySelect<Value extends string | number>({ title, values = [], value, disabled, onChange }: SelectProps<Value>) {
  // Only the label is turned into text. The option keeps the choice itself, so a numeric bitrate
  // is still a number when it is chosen.
  return (
    <SettingSelect
      label={title}
      disabled={disabled}
      options={values.map((choice) => ({ value: choice, label: inCapitals(String(choice)), disabled: choice === "custom" }))}
      value={value}
      onChange={onChange}
    />
  );
}
