import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { ConfigurationToggleRow } from "~/device-page/controls/ConfigurationToggleRow";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { TextField } from "~/ui/form/TextField";
import { Footer } from "~/ui/older/form/Footer";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type CastServices,
  storedCastName,
  storedCastServices,
  useGetQuorinDetailsV1Query,
  useGetQuorinServicesV1Query,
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
  const isDisconnected = isUnreachable(connectionState);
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

type Edits = Partial<CastServices> & { name?: string };

/** The tab may stand open for long, so only what was edited is kept: it is drawn over the reads, and saved over fresh ones. */
function Casting({ deviceId, isDisconnected }: { deviceId: string; isDisconnected: boolean }) {
  const details = useGetQuorinDetailsV1Query({ deviceId }, ON_OPENING);
  const services = useGetQuorinServicesV1Query({ deviceId }, ON_OPENING);
  const [postDetails] = usePostQuorinDetailsV1Mutation();
  const [postServices] = usePostQuorinServicesV1Mutation();
  const [edits, setEdits] = useState<Edits>({});
  const { run } = useCommand();
  if (!details.currentData || !services.currentData) {
    return <WaitOrFailure read={[details, services]} text="The casting settings could not be read." />;
  }

  const shown = { name: details.currentData.data.deviceName, ...services.currentData.data, ...edits };
  const [storedName, storedServices] = [storedCastName(deviceId), storedCastServices(deviceId)];

  async function save() {
    const { name, ...switched } = edits;
    const isSaved = await run({
      send: () =>
        storedServices.change(async (fresh) => {
          // Also the player's host name, which may be another until then.
          if (name !== undefined) await storedName.write(() => postDetails({ deviceId, deviceName: name, hostname: name }).unwrap());
          await postServices({ ...fresh.data, ...switched, deviceId }).unwrap();
        }),
      success: "Configuration saved",
      failure: "Unable to save configuration. Please try again.",
      thenRead: { read: () => Promise.all([storedName.read(), storedServices.read()]) },
    });
    if (isSaved) setEdits((latest) => (latest === edits ? {} : latest));
    return isSaved;
  }

  return (
    <FormV2 onSuccess={save}>
      <Stack sx={{ gap: 3, mb: 1 }}>
        <ConfigureCard title="Casting Name">
          <TextField
            name="hostname"
            label="Name"
            value={shown.name}
            onChange={({ target }) => setEdits({ ...edits, name: target.value })}
            sx={{ width: "25ch" }}
          />
        </ConfigureCard>
        <ConfigureCard noPadding title="Casting Services">
          <Box sx={{ pr: 3, "& > :last-child": { border: 0 } }}>
            {SERVICES.map(({ field, ...row }) => (
              <ConfigurationToggleRow
                key={field}
                {...row}
                checked={shown[field]}
                disabled={isDisconnected}
                onChange={(_, isOn) => setEdits({ ...edits, [field]: isOn })}
              />
            ))}
          </Box>
        </ConfigureCard>
      </Stack>
      <Footer shadowless />
    </FormV2>
  );
}
