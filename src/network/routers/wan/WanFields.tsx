/*
 * Draws all the fields of one WAN port inside the surrounding form. It watches that port's values
 * and, from its connection type and switches, decides which groups are shown and which fields are
 * disabled. The choices in the selects come from the router's `advancedWan` options. Nothing is
 * saved here: edits stay in the form, and the DHCP options open through a callback that gets the
 * port's position.
 */
import SettingsOutlinedIcon from "@mui/icons-material/SettingsOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { FormComplaints } from "~/ui/form/FormComplaints";
import { FormField } from "~/ui/form/FormField";
import { AddressField, OfferedSelect, vlanRules, WholeNumberField } from "../routerFields";
import { DnsFields, MtuFields, StaticAddressFields } from "./wanAddressFields";
import type { AdvancedWan, WanPortSettings } from "./wanSettings";

/**
 * `wanNumber` counts from 1, as on screen, while `setIsOptionsOpen` gets a position that counts
 * from 0.
 */
type Props = { wanNumber: number; options: AdvancedWan; disableDHCPOptions?: boolean; setIsOptionsOpen(position: number): void };

const groupStyle = {
  display: "grid",
  gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "repeat(3, minmax(0, 1fr))" },
  alignItems: "start",
  columnGap: 3,
  rowGap: 4,
};

const Group = ({ children }: { children: ReactNode }) => <Box sx={groupStyle}>{children}</Box>;

export function WanFields({ wanNumber, options, disableDHCPOptions, setIsOptionsOpen }: Props) {
  // A router that offers no list gets an empty one, and the last two selects are hidden when
  // theirs is empty.
  const { setConnectionTypeOptions = [], setSpeedOptions = [], setAdvWanMode = [], setNsdConfigAction = [] } = options;
  // WAN 2 has position 1, so its username is the form field `wanPorts.1.username`.
  const position = wanNumber - 1;
  const { setValue } = useFormContext();
  // Watching the whole port redraws the fields on each change to it, which lets a switch enable
  // its neighbours at once.
  const wan: WanPortSettings = useWatch({ name: `wanPorts.${position}` });
  const nameOf = (field: keyof WanPortSettings) => `wanPorts.${position}.${field}`;

  // When saved, the WAN's own name and speed win over those of its port: a change goes to both.
  const ofPort = (field: "name" | "speed") => ({
    name: `portConfig.${position}.${field}`,
    defaultValue: wan[field],
    // The visible field is registered under `portConfig`, so without this copy `wanPorts` would
    // keep the old name or speed.
    onValueChange: (value: unknown) => setValue(nameOf(field), value),
  });

  // Upper case makes "pppoe" and "PPPoE" count alike in the comparisons below.
  const connection = wan.connection?.toUpperCase();
  const isStatic = connection === "STATIC";
  const isPppoe = connection === "PPPOE";

  // The addresses can be edited for a static connection, or for PPPoE once Use Static IP is on;
  // with DHCP they are disabled. A static connection always has its DNS fields enabled, so the
  // switch for them is left out there; other types need Use Static DNS. Keep Alive enables the
  // redial period and disables Connect on Demand, so just one of the two can be edited at a time.
  // The VLAN ID is mounted only while tagging is on, and is then required within 1 to 4094.
  return (
    <Stack divider={<Divider />} sx={{ gap: 4 }}>
      <Group>
        <FormField label="Name" {...ofPort("name")} />
        <OfferedSelect label="Speed" options={setSpeedOptions} {...ofPort("speed")} />
        <OfferedSelect required name={nameOf("connection")} label="Connection Type" options={setConnectionTypeOptions} />
      </Group>
      {isPppoe && (
        <Group>
          <FormField required name={nameOf("username")} label="Username" />
          <FormField required type="password" name={nameOf("password")} label="Password" autoComplete="new-password" />
          <FormField type="switch" name={nameOf("keepAlive")} label="Keep Alive" />
          <WholeNumberField name={nameOf("redialPeriod")} label="Redial Period in seconds" disabled={!wan.keepAlive} />
          <WholeNumberField name={nameOf("connectOnDemand")} label="Connect on Demand" disabled={wan.keepAlive} />
          <FormField type="switch" name={nameOf("useStaticIP")} label="Use Static IP" />
        </Group>
      )}
      <Group>
        <StaticAddressFields nameOf={nameOf} disabled={!isStatic && !(isPppoe && wan.useStaticIP)} />
      </Group>
      <Group>
        {!isStatic && <FormField type="switch" name={nameOf("useStaticDNS")} label="Use Static DNS" />}
        <DnsFields nameOf={nameOf} disabled={!isStatic && !wan.useStaticDNS} />
      </Group>
      <Group>
        <FormField type="switch" name={nameOf("mssClamp")} label="TCP MSS Clamping" />
        <MtuFields nameOf={nameOf} />
      </Group>
      <Group>
        <FormField type="switch" name={nameOf("vlanEnable")} label="VLAN Tagging" />
        {wan.vlanEnable && <WholeNumberField required name={nameOf("vlanID")} label="VLAN ID" validation={vlanRules} />}
      </Group>
      <Group>
        <AddressField name={nameOf("internalLANIPRangeStart")} label="Internal LAN IP Range From" />
        <AddressField name={nameOf("internalLANIPRangeEnd")} label="Internal LAN IP Range To" />
        {setAdvWanMode.length > 0 && <OfferedSelect name={nameOf("advWanMode")} label="WAN Mode" options={setAdvWanMode} />}
        {setNsdConfigAction.length > 0 && (
          <OfferedSelect name={nameOf("nsdConfigAction")} label="When the Connection Fails" options={setNsdConfigAction} />
        )}
        <Button
          variant="text"
          startIcon={<SettingsOutlinedIcon />}
          disabled={disableDHCPOptions}
          sx={{ justifySelf: "start" }}
          onClick={() => setIsOptionsOpen(position)}
        >
          DHCP Options
        </Button>
        <FormComplaints />
      </Group>
    </Stack>
  );
}
