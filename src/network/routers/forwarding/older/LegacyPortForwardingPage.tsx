import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useRef, useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isSameData } from "~/services/isSameData";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSavedAlert } from "~/ui/dialogs/useSavedAlert";
import { FormActions } from "~/ui/form/FormActions";
import { PageContent } from "~/ui/page/PageContent";
import { Placeholder } from "~/ui/page/Placeholder";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useWarning } from "../../useWarning";
import { type PortForwardingSettings, storedPortForwarding, usePutRouterPortforwardingV1Mutation } from "../portForwarding.slice";
import { externalEnd, isSameRule, type PortForwardingRule } from "../portRules";
import { PortForwardingRuleCard } from "./PortForwardingRuleCard";
import { parsePortRange } from "./portText";

const NEW_RULE: PortForwardingRule = {
  description: "",
  enabled: false,
  internalIP: "",
  internalPortRangeStart: 0,
  internalPortRangeEnd: 0,
  externalPortRangeStart: 0,
  externalPortRangeEnd: 0,
  protocol: "BOTH",
  source: "User",
  wanPort: 0,
};

const toShownRule = (rule: PortForwardingRule): PortForwardingRule => ({
  ...rule,
  externalPortRangeEnd: externalEnd(rule),
  wanPort: rule.wanPort ?? 0,
});

type Row = { key: number; rule: PortForwardingRule; stored?: PortForwardingRule };

/** The rules of the form, over the list as it is now: a colleague may have changed it, and the router adds and drops rules itself. */
function rulesToSave(rows: Row[], loaded: PortForwardingRule[], fresh: PortForwardingRule[]) {
  const entered = rows.flatMap(({ rule, stored }) =>
    isSameData(rule, stored) ? (fresh.find((now) => isSameRule(now, rule)) ?? []) : rule,
  );
  const known = [...loaded, ...entered];
  return [...entered, ...fresh.filter((rule) => !known.some((other) => isSameRule(other, rule)))].map(toShownRule);
}

export function LegacyPortForwardingPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { openDialog } = useDialog();
  const isStillShown = useIsStillShown();

  async function read() {
    try {
      return await storedPortForwarding(deviceId).read();
    } catch (failure) {
      const content = "An error occurred while trying to retrieve current port forwarding rules.";
      if (isStillShown())
        openDialog({ variant: "alert", color: "danger", titleContent: "An Error Occurred", content, confirmButtonContent: "OK" });
      throw failure;
    }
  }

  return (
    <SettingsPage
      title="Port Forwarding Rules"
      description="Manage port forwarding rules for this device"
      backTo={`${url}/configure`}
      read={read}
      failureText="The port forwarding rules could not be read."
    >
      {(settings, leave) => <RulesForm deviceId={deviceId} settings={settings} onDone={leave} />}
    </SettingsPage>
  );
}

function RulesForm({ deviceId, settings, onDone }: { deviceId: string; settings: PortForwardingSettings; onDone(): void }) {
  const [rows, setRows] = useState<Row[]>(() =>
    settings.rules.map((listed, key) => {
      const rule = toShownRule(listed);
      return { key, rule, stored: rule };
    }),
  );
  const nextKey = useRef(rows.length);
  const [putRules] = usePutRouterPortforwardingV1Mutation();
  const announceSaved = useSavedAlert(onDone);
  const warn = useWarning();

  function update(key: number, change: Partial<PortForwardingRule>) {
    setRows((before) => before.map((row) => (row.key === key ? { ...row, rule: { ...row.rule, ...change } } : row)));
  }

  async function remove({ key, rule }: Row) {
    const target = [rule.description, rule.internalIP];
    const isWanted = await warn("Delete Port Forwarding Rule?", { target, content: "Are you sure you want to delete this rule?" });
    if (isWanted) setRows((before) => before.filter((row) => row.key !== key));
  }

  async function save() {
    await storedPortForwarding(deviceId).change((fresh) => {
      const rules = rulesToSave(rows, settings.rules, fresh.rules).map(({ source: _source, ...rule }) => rule);
      return putRules({ deviceId, rules }).unwrap();
    });
    announceSaved("Your port settings have been saved successfully.");
  }

  return (
    <PageContent onSubmit={save} footer={<FormActions rightAligned onCancel={onDone} />}>
      <Stack sx={{ gap: 3, p: 0.5 }}>
        <Button
          size="large"
          startIcon={<AddIcon />}
          sx={{ alignSelf: "flex-start" }}
          onClick={() => setRows([...rows, { key: nextKey.current++, rule: NEW_RULE }])}
        >
          Add Port Rule
        </Button>
        <Typography variant="h2">Port Rules</Typography>
        {rows.length === 0 && <Placeholder icon="cm-ethernet" description="There are no port forwarding rules created yet." />}
        {rows.map((row, index) => (
          <PortForwardingRuleCard
            key={row.key}
            {...row.rule}
            index={index}
            isNew={!row.stored}
            usesSingleInternalPort={settings.usesSingleInternalPort}
            onDelete={() => remove(row)}
            onUpdateEnabled={(enabled) => update(row.key, { enabled })}
            onUpdateDescription={(description) => update(row.key, { description })}
            onUpdateInternalIP={(internalIP) => update(row.key, { internalIP })}
            onUpdateProtocol={(protocol) => update(row.key, { protocol })}
            onUpdateInternalPort={(text) => {
              const [start, end] = parsePortRange(text);
              update(row.key, { internalPortRangeStart: start, internalPortRangeEnd: end });
            }}
            onUpdateExternalPort={(text) => {
              const [start, end] = parsePortRange(text);
              update(row.key, { externalPortRangeStart: start, externalPortRangeEnd: end });
            }}
          />
        ))}
      </Stack>
    </PageContent>
  );
}
