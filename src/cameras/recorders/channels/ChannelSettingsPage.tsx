/*
 * Renames the cameras of a recorder that are online and shows the others with a locked field.
 * `SettingsPage` hands over the channels once read, together with `leave`, and the form starts
 * each field with the name it was given. On submit, `save` builds the request inside `change`,
 * where the fresh list is at hand, and leaves the page only when the command succeeds.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { TitledCard } from "../../controls/TitledCard";
import { type RecorderChannelSetting, storedChannelSettings } from "../channelReads.slice";
import { MAX_CHANNEL_NAME_LENGTH } from "./ChannelNamesFrame";
import { usePutOculinChannelsettingsV1Mutation } from "./channelSettings.slice";

type Names = Record<string, string>;

/**
 * Ties a default value, its field and the typed name together: channel 3 is `cameraName-3` in all
 * three places. A key built in another way would leave the field empty or lose what was typed.
 */
const fieldOf = (number: number) => `cameraName-${number}`;

/**
 * The message has the limit written out, so it must change together with
 * `MAX_CHANNEL_NAME_LENGTH`.
 */
const nameRules = {
  required: "This field is required",
  maxLength: { value: MAX_CHANNEL_NAME_LENGTH, message: "Max length is 32 characters" },
};

export function ChannelSettingsPage() {
  const { url, params } = useDeviceMatch();
  return (
    <SettingsPage
      title="Channel Settings"
      description="Check the status and display name of cameras"
      backTo={url}
      read={storedChannelSettings(params.deviceId).read}
      failureText="The channel settings could not be read."
    >
      {({ channels }, leave) => <ChannelSettingsForm deviceId={params.deviceId} channels={channels} leave={leave} />}
    </SettingsPage>
  );
}

function ChannelSettingsForm({ deviceId, channels, leave }: { deviceId: string; channels: RecorderChannelSetting[]; leave(): void }) {
  const [putSettings] = usePutOculinChannelsettingsV1Mutation();
  const { run } = useCommand();
  // Any status other than exactly "online" keeps a channel out of the request. `ChannelSettingRow`
  // locks its field by the same test, and the two must agree, or a name could be typed and then
  // not sent.
  const online = channels.filter(({ status }) => status === "online");

  /** A name that was left alone goes back as the recorder has it by now. */
  function namesToSend(names: Names, fresh: RecorderChannelSetting[]) {
    // Goes through the channels that were online when the form got them; the fresh list only
    // supplies names.
    return online.map(({ number, cameraName }) => {
      const typed = names[fieldOf(number)];
      const stored = fresh.find((channel) => channel.number === number)?.cameraName;
      // Say the form was opened with "Gate" and the recorder now has "Main gate". An untouched
      // field still holds "Gate", so "Main gate" is sent; a typed "Mill" is sent as it is. If the
      // fresh list lacks the channel, the form's own value is used.
      return { cameraName: typed === cameraName ? (stored ?? typed) : typed, number };
    });
  }

  async function save(names: Names) {
    const send = () =>
      storedChannelSettings(deviceId).change((fresh) => putSettings({ deviceId, channels: namesToSend(names, fresh.channels) }).unwrap());
    // After a failure the form stays open with the typed names.
    if (await run({ send, success: "Channels updated", failure: "Channels update failed" })) leave();
  }

  // Defaults are set for locked channels as well, since their fields show the name too. The
  // buttons are left out when no channel is online, as there would be nothing to send.
  return (
    <FormV2<Names>
      defaultValues={Object.fromEntries(channels.map(({ number, cameraName }) => [fieldOf(number), cameraName]))}
      onSuccess={save}
    >
      <TitledCard title="Channels">
        {channels.map((channel) => (
          <ChannelSettingRow key={channel.number} {...channel} />
        ))}
      </TitledCard>
      {!channels.length && (
        <Typography variant="subtitle1" component="p" sx={{ mt: 3 }}>
          No cameras are currently linked to this NVR
        </Typography>
      )}
      {online.length > 0 && <FormActions isButtonEnabled rightAligned onCancel={leave} />}
    </FormV2>
  );
}

const rowStyle = { display: "grid", gridTemplateColumns: "1.5rem minmax(0, 420px) 1fr", alignItems: "center", gap: 3, py: 1 };

function ChannelSettingRow({ number, status }: RecorderChannelSetting) {
  // `nameRules` is given only to an online row, because the user could not correct a name in a
  // locked field.
  const isOnline = status === "online";
  return (
    <Box role="group" aria-label={`Channel ${number}`} sx={rowStyle}>
      <Typography>{number}</Typography>
      <FormField
        name={fieldOf(number)}
        label="Camera name"
        placeholder="Camera Name"
        required
        disabled={!isOnline}
        validation={isOnline ? nameRules : undefined}
      />
      <Box sx={{ textAlign: "right" }}>
        <Typography variant="caption" color="textSecondary">
          STATUS
        </Typography>
        <Typography sx={{ textTransform: "capitalize", color: isOnline ? "ink.success" : "ink.error" }}>{status}</Typography>
      </Box>
    </Box>
  );
}
