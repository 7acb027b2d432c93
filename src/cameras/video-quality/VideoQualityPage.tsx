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
import { SettingSelect } from "../controls/SettingSelect";
import {
  integrationOptionsOf,
  QUALITY_PROFILES,
  type QualityOptions,
  storedIntegrationStream,
  useSetIntegrationStreamMutation,
  valuesOf,
} from "./integrationStream.slice";

const OUTCOMES = {
  success: "Video quality settings have been updated",
  failure: "Video quality settings could not be updated, please try again later",
};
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
  const read = useFreshRead(async () => ({
    integration: integrationOptionsOf(await storedIntegrationStream(deviceId).read()),
    quality: { videoQuality: { values: QUALITY_PROFILES, value: (await storedCameraConfig(deviceId).read()).videoQuality } },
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

type StreamProps = { deviceId: string; loaded: QualityOptions };

function MainStream({ deviceId, loaded }: StreamProps) {
  const [options, setOptions] = useState(loaded);
  const [updateConfig] = useUpdateCameraConfigMutation();
  const { run } = useCommand();

  function choose(chosen: QualityOptions) {
    setOptions(chosen);
    run({ ...OUTCOMES, send: () => storedCameraConfig(deviceId).write(() => updateConfig({ deviceId, ...valuesOf(chosen) }).unwrap()) });
  }

  return (
    <Box sx={selectsStyle}>
      <VideoQualitySelect options={options} field="videoQuality" title="Quality" onChange={choose} />
    </Box>
  );
}

function IntegrationStream({ deviceId, loaded }: StreamProps) {
  const [options, setOptions] = useState(loaded);
  const [setStream] = useSetIntegrationStreamMutation();
  const { run, isBusy } = useCommand();

  function choose(chosen: QualityOptions) {
    setOptions(chosen);
    const write = () => storedIntegrationStream(deviceId).write(() => setStream({ deviceId, ...valuesOf(chosen) }).unwrap());
    run({ ...OUTCOMES, send: async () => setOptions(integrationOptionsOf(await write())) });
  }

  return (
    <Box sx={selectsStyle}>
      {Object.entries(INTEGRATION_FIELDS).map(([field, title]) => (
        <VideoQualitySelect key={field} options={options} field={field} title={title} disabled={isBusy} onChange={choose} />
      ))}
    </Box>
  );
}

type SelectProps = { options: QualityOptions; field: string; title: string; disabled?: boolean; onChange(options: QualityOptions): void };

const inCapitals = (text: string) => text.replace(/(^|\s)\S/g, (first) => first.toUpperCase());

/** "custom" was set in the camera's own interface: it can stand, but not be chosen. */
function VideoQualitySelect({ options, field, title, disabled, onChange }: SelectProps) {
  const { values = [], value } = options[field] ?? {};
  return (
    <SettingSelect
      label={title}
      disabled={disabled}
      options={values.map((choice) => ({ value: choice, label: inCapitals(String(choice)), disabled: choice === "custom" }))}
      value={value}
      onChange={(chosen) => onChange({ ...options, [field]: { values, value: chosen } })}
    />
  );
}
