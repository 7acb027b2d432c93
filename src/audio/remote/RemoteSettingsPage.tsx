import AddIcon from "@mui/icons-material/Add";
import CircleIcon from "@mui/icons-material/Circle";
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { AudioPage } from "../AudioPage";
import { withoutCleared } from "../messages/message";
import { useFetchAurixMessagesQuery } from "../messages/messages.slice";
import { SettingSelect, SettingSwitch } from "../SettingControls";
import { useFetchAurixScenesQuery } from "../scenes/scenes.slice";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";
import { PlaybackVolume, type ZoneChange } from "./PlaybackVolume";
import { type AurixRemote, storedRemote, useFetchAurixRemoteQuery, useSaveAurixRemoteMutation } from "./remote.slice";

type DetailField = "messageToPlay" | "sourceToPlay" | "sceneToRun";
type Choices = Record<DetailField, { id: number; name: string }[] | undefined>;

const actions: { value: number; label: string; detail?: DetailField }[] = [
  { value: 0, label: "Play Message", detail: "messageToPlay" },
  { value: 1, label: "Play Source To Zones", detail: "sourceToPlay" },
  { value: 2, label: "Run Scene", detail: "sceneToRun" },
  { value: 3, label: "Wake Up" },
  { value: 4, label: "Mute All Zones" },
  { value: 5, label: "Mute All Outputs" },
];

const row = { display: "flex", alignItems: "center", flexWrap: "wrap", gap: 3 };
const selectWidth = { width: { xs: "100%", sm: 350 } };

export function RemoteSettingsPage() {
  const { deviceId } = useDevice();
  const remote = useFetchAurixRemoteQuery({ deviceId });
  const scenes = useFetchAurixScenesQuery({ deviceId });
  const messages = useFetchAurixMessagesQuery({ deviceId });
  const sources = useGetAurixSourcesV1Query({ deviceId });
  const reads = [remote, scenes, messages, sources];
  const choices = {
    messageToPlay: withoutCleared(messages.currentData?.messages),
    sourceToPlay: sources.currentData?.sources,
    sceneToRun: scenes.currentData?.scenes,
  };

  return (
    <AudioPage page="remote-settings" title="Remote Settings" useMaxWidth={1100}>
      {remote.currentData && reads.every(({ currentData }) => currentData) ? (
        <RemoteForm deviceId={deviceId} remote={remote.currentData} choices={choices} />
      ) : (
        <WaitOrFailure read={reads} text="The remote settings could not be read." />
      )}
    </AudioPage>
  );
}

function RemoteForm({ deviceId, remote, choices }: { deviceId: string; remote: AurixRemote; choices: Choices }) {
  const { url } = useDeviceMatch();
  const [saveRemote] = useSaveAurixRemoteMutation();
  const { run, isBusy, underWay } = useCommand<ZoneChange>();
  const stored = storedRemote(deviceId);

  const write = (changesTo: (fresh: AurixRemote) => Partial<AurixRemote>, asked?: ZoneChange) =>
    run({
      asked,
      send: () => stored.change((fresh) => saveRemote({ ...fresh, ...changesTo(fresh), deviceId }).unwrap()),
      success: "Remote updated successfully",
      failure: "Failed to update remote",
      thenRead: stored,
    });
  const change = (fields: Partial<AurixRemote>) => write(() => fields);
  const changeZone = (asked: ZoneChange) =>
    write(
      (fresh) => ({ playbackOptions: fresh.playbackOptions.map((zone) => (zone.id === asked.id ? { ...zone, ...asked } : zone)) }),
      asked,
    );

  const action = actions.find(({ value }) => value === remote.action);
  const detail = action?.detail;
  const details = ((detail && choices[detail]) ?? []).map(({ id, name }) => ({ value: id, label: name }));

  return (
    <Stack sx={{ gap: 4 }}>
      <Paper variant="outlined" sx={{ ...row, justifyContent: "space-between", px: 3, py: 2 }}>
        <Typography variant="h5">Remote</Typography>
        <Switch
          checked={remote.enabled}
          disabled={isBusy}
          onChange={(_, enabled) => change({ enabled })}
          slotProps={{ input: { role: "switch", "aria-label": "Remote" } }}
        />
      </Paper>
      <Stack direction="row" sx={row}>
        <Typography variant="h5">Trigger:</Typography>
        <SettingSwitch label="Invert" checked={remote.inverted} disabled={isBusy} onChange={(inverted) => change({ inverted })} />
        <Typography sx={{ ...row, gap: 1 }}>
          <CircleIcon color={remote.active ? "success" : "disabled"} sx={{ fontSize: 12 }} />
          {remote.active ? "Active" : "Inactive"}
        </Typography>
      </Stack>
      <SettingSelect
        id="remote-action"
        label="Action"
        options={actions}
        value={remote.action}
        disabled={isBusy}
        onChange={(code) => change({ action: code })}
        sx={selectWidth}
      />
      {(detail || !action) && (
        <Stack direction="row" sx={row}>
          <SettingSelect
            id="remote-action-details"
            label="Action Details"
            options={details}
            value={detail && remote[detail]}
            disabled={isBusy || !details.length}
            onChange={(id) => detail && change({ [detail]: id })}
            sx={selectWidth}
          />
          {detail === "messageToPlay" && (
            <Button variant="outlined" component={Link} to={`${url}/create-message`} startIcon={<AddIcon />}>
              Create new message
            </Button>
          )}
        </Stack>
      )}
      {detail === "sourceToPlay" && (
        <PlaybackVolume
          remote={remote}
          asked={underWay.at(-1)}
          disabled={isBusy}
          onVolumeType={(volumeType) => change({ volumeType })}
          onZone={changeZone}
        />
      )}
    </Stack>
  );
}
