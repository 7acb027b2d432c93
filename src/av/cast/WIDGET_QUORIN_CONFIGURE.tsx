import Stack from "@mui/material/Stack";
import { useState } from "react";
import { ConfigurationToggleRow } from "~/device-page/controls/ConfigurationToggleRow";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormTextField } from "~/ui/form/FormTextField";
import { FormV2 } from "~/ui/form/FormV2";
import { Footer } from "~/ui/legacy-form/Footer";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import {
  type CastServices,
  storedCastName,
  storedCastServices,
  usePostQuorinDetailsV1Mutation,
  usePostQuorinServicesV1Mutation,
} from "./castDevice.slice";

const SERVICES = [
  { title: "Airplay2", name: "airplayToggle", field: "airplay" },
  { title: "Bluetooth", name: "bluetoothToggle", field: "bluetooth" },
  { title: "Google Cast", name: "googleCastToggle", field: "googleCast" },
  { title: "Spotify Connect", name: "spotifyConnectToggle", field: "spotify" },
] as const;

export default function QuorinConfigureWidget({ deviceId, deviceDetails: { connectionState }, match }: WidgetProps) {
  const [offersCasting] = useSplitTreatment(FeatureFlag.lyrathQuorinConfig);
  const isDisconnected = connectionState === "STATE3" || connectionState === "STATE4";
  return (
    <Stack sx={{ gap: 3, py: 2 }}>
      <ConfigureCard noPadding title="General Settings">
        <SettingLink
          title="IP Settings"
          description="Manage IP settings"
          linkTo={`${match.url}/configure-ip-settings`}
          disabled={isDisconnected}
        />
      </ConfigureCard>
      {offersCasting && <Casting deviceId={deviceId} isDisconnected={isDisconnected} />}
    </Stack>
  );
}

type Props = { deviceId: string; isDisconnected: boolean };

function Casting(props: Props) {
  const read = useFreshRead(async () => {
    const [details, services] = await Promise.all([storedCastName(props.deviceId).read(), storedCastServices(props.deviceId).read()]);
    const { airplay, bluetooth, googleCast, spotify } = services.data;
    return { name: details.data.deviceName, storedServices: { airplay, bluetooth, googleCast, spotify } };
  });
  if (!read.currentData) return <WaitOrFailure read={read} text="The casting settings could not be read." />;
  return <CastingForm {...props} {...read.currentData} />;
}

function CastingForm({ deviceId, isDisconnected, name, storedServices }: Props & { name: string; storedServices: CastServices }) {
  const [services, setServices] = useState(storedServices);
  const [postDetails] = usePostQuorinDetailsV1Mutation();
  const [postServices] = usePostQuorinServicesV1Mutation();
  const { run } = useCommand();

  const save = ({ hostname }: { hostname: string }) =>
    run({
      send: () =>
        storedCastServices(deviceId).write(async () => {
          await storedCastName(deviceId).write(() => postDetails({ deviceId, deviceName: hostname, hostname }).unwrap());
          await postServices({ deviceId, ...services }).unwrap();
        }),
      success: "Configuration saved",
      failure: "Unable to save configuration. Please try again.",
    });

  return (
    <FormV2 defaultValues={{ hostname: name }} onSuccess={save}>
      <Stack sx={{ gap: 3 }}>
        <ConfigureCard title="Casting Name">
          <FormTextField name="hostname" label="Name" sx={{ width: "25ch" }} />
        </ConfigureCard>
        <ConfigureCard title="Casting Services">
          {SERVICES.map(({ field, ...row }) => (
            <ConfigurationToggleRow
              key={field}
              {...row}
              checked={services[field]}
              disabled={isDisconnected}
              onChange={(_, isOn) => setServices({ ...services, [field]: isOn })}
            />
          ))}
        </ConfigureCard>
      </Stack>
      <Footer shadowless />
    </FormV2>
  );
}
