/*
 * Lets a user edit one router's firewall settings as a single form. FirewallSettingsPage reads the
 * stored record, and SettingsPage hands its firewallConfig on to FirewallForm as the starting
 * values. FirewallRows draws the fields and follows three of the switches to decide which further
 * fields are shown. Apply runs save, which settles the fields that may be hidden, writes through
 * the same stored record that was read, and leaves the page only after success.
 */
import Box from "@mui/material/Box";
import Collapse from "@mui/material/Collapse";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import Typography from "@mui/material/Typography";
import type { ComponentProps } from "react";
import { useController, useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { FormV2 } from "~/ui/form/FormV2";
import { Footer } from "~/ui/older/form/Footer";
import { ToggleListRow } from "~/ui/setting-rows/ToggleListRow";
import { portRegex } from "~/ui/validators/patterns";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { AddressField, WholeNumberField } from "../routerFields";
import { type FirewallConfig, type FirewallSwitch, storedFirewall, usePutRouterFirewallV1Mutation } from "./firewall.slice";

/**
 * Goes to the Footer only while the countDownBtn flag is on. The id names no device, so a save on
 * one router also holds Apply on the next router's page until the 60 seconds have run.
 */
const cooldown = { cooldownId: "firewall-settings", cooldownTimeSeconds: 60 };
/**
 * Takes a stored number as well as typed text, since String turns both into what the pattern
 * tests: 7000 passes and "70000" does not.
 */
const isPort = (port: unknown) => portRegex.test(String(port));

export function FirewallSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  return (
    <Box sx={{ maxWidth: 800 }}>
      <SettingsPage
        title="Firewall Configuration Settings"
        backTo={`${url}/configure`}
        read={storedFirewall(deviceId).read}
        failureText="The firewall settings could not be read."
      >
        {({ firewallConfig }, leave) => <FirewallForm deviceId={deviceId} stored={firewallConfig} onDone={leave} />}
      </SettingsPage>
    </Box>
  );
}

/**
 * onDone serves both ways out, Cancel and a finished save, so it must not assume that anything was
 * written.
 */
function FirewallForm({ deviceId, stored, onDone }: { deviceId: string; stored: FirewallConfig; onDone(): void }) {
  const [hasCooldown] = useSplitTreatment(FeatureFlag.countDownBtn);
  const [putFirewall] = usePutRouterFirewallV1Mutation();
  const command = useCommand();

  // Sends the record whole, not just what changed, so each field needs a value fit to store. If
  // 70000 was typed and Remote Management then switched off, isPort fails and the stored port goes
  // out instead. The address is emptied only when enableDMZ is exactly false; a record that lacks
  // the switch keeps the address it has.
  async function save(values: FirewallConfig) {
    // Their fields may have been hidden half typed.
    const firewallConfig = {
      ...values,
      remoteManagementPort: isPort(values.remoteManagementPort) ? values.remoteManagementPort : stored.remoteManagementPort,
      dmzIP: values.enableDMZ === false ? "" : values.dmzIP,
    };
    // unwrap turns a failed mutation into a rejection; without it the promise would resolve with
    // an error inside and the failure would look like an answer.
    const isSaved = await command.run({
      send: () => storedFirewall(deviceId).write(() => putFirewall({ deviceId, firewallConfig }).unwrap()),
      success: "Firewall settings successfully saved.",
      failure: "Unable to save Firewall Settings.",
    });
    // After a failure the form stays mounted, so the edits are still there for another try.
    if (isSaved) onDone();
  }

  return (
    <FormV2 defaultValues={stored} onSuccess={save}>
      <FirewallRows />
      <Typography variant="body2" color="textSecondary" sx={{ p: 2 }}>
        By adjusting any firewall settings, your connection to Velmora may be temporarily disrupted once your changes have been saved. We
        will notify you when settings have been applied successfully.
      </Typography>
      <Footer shadowless confirmButtonContent="Apply" onCancel={onDone} {...(hasCooldown && cooldown)} />
    </FormV2>
  );
}

/**
 * Ties one row to one form field. useController gets no control here and takes it from the form
 * context, so the row has to be drawn inside FormV2.
 */
function SwitchRow({ name, ...row }: { name: FirewallSwitch } & Omit<ComponentProps<typeof ToggleListRow>, "toggle">) {
  const { field } = useController({ name });
  // The form's value comes after the spread and so wins over a checked prop passed in by a caller.
  return <ToggleListRow {...row} checked={field.value} toggle={field.onChange} />;
}

function FirewallRows() {
  // Without a name useWatch follows the whole form, so the rows redraw on each change of a value.
  const { enableFirewall, remoteManagement, enableDMZ } = useWatch<FirewallConfig>();
  // The four switches under Enable Firewall sit in a Collapse, which hides its children but keeps
  // them mounted. The port and the DMZ address are mounted only while their switch is on, so a
  // half-typed "192.168" no longer blocks Apply once the DMZ is off. The divider moves from the
  // switch to the field below it when that field is drawn.
  return (
    <List>
      <SwitchRow name="enableFirewall" title="Enable Firewall" />
      <Collapse component="li" in={enableFirewall}>
        <List disablePadding sx={{ pl: 4 }}>
          <SwitchRow
            name="enableSPI"
            title="Stateful Packet Inspection (SPI)"
            subtitle="Inspects incoming and outgoing packets as well as state of connection."
          />
          <SwitchRow
            name="blockICMPBroadcast"
            title=" Block ICMP Broadcast"
            subtitle="Disables this device from responding to ICMP probe packets with broadcast destination addresses."
          />
          <SwitchRow
            name="dosPrevention"
            title="DoS Prevention"
            subtitle="Helps prevent DoS attacks. These make network unavailable by flooding with irrelevant site traffic."
          />
          <SwitchRow
            name="blockWAN"
            title="Block WAN Request"
            subtitle="Prevents router from responding to ping requests on WAN port. Helps network seem invisible to outside."
          />
        </List>
      </Collapse>
      <SwitchRow
        name="remoteManagement"
        title="Remote Management"
        subtitle="Allows you to access the router remotely (off-site). If enabled you must specify the port upon access."
        divider={!remoteManagement}
      />
      {remoteManagement && (
        <ListItem divider sx={{ pb: 4 }}>
          <WholeNumberField
            required
            name="remoteManagementPort"
            label="Remote Management Port"
            placeholder="ex: 7000"
            fullWidth={false}
            validation={{ validate: (port) => isPort(port) || "Must be a valid port number" }}
          />
        </ListItem>
      )}
      <SwitchRow
        name="multicastPassthrough"
        title="Multicast Passthrough"
        subtitle="Allows the router to forward IP multicast packets to the appropriate clients."
      />
      <SwitchRow name="IPSecPassthrough" title="IPSec Passthrough" />
      <SwitchRow name="pptpPassthrough" title="PPTP Passthrough" />
      <SwitchRow
        name="enableDMZ"
        title="Enable DMZ"
        subtitle="Enabling causes all ports to forward to the specificed IP address. Can be a potential security risk."
        divider={!enableDMZ}
      />
      {enableDMZ && (
        <ListItem divider sx={{ pb: 4 }}>
          <AddressField required name="dmzIP" label="DMZ IP Address" placeholder="ex: 192.168.13.102" fullWidth={false} />
        </ListItem>
      )}
    </List>
  );
}
