/*
 * Provides the frames of the settings page: a collapsible card, a section for one job and a card
 * that links to the VLAN settings. The frames save nothing themselves; expansion and switching are
 * passed to callbacks, and what is shown follows from the props that come back. A section's switch
 * therefore moves only when the job's stored frequency changes.
 */
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import CardActions from "@mui/material/CardActions";
import CardHeader from "@mui/material/CardHeader";
import Collapse from "@mui/material/Collapse";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { type ReactNode, use, useState } from "react";
import { Link, useParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { locationAddress } from "~/services/session/addresses";
import { BehindProgress } from "~/ui/feedback/BehindProgress";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import type { JobOption, ProbeJobProps } from "../speed-tests/useProbeJobForm";

/**
 * Sets the heading level apart from its size. Card titles are level 2, above the level 3 titles of
 * the job sections.
 */
const headerSlots = { title: { component: "h2", variant: "h4" } } as const;

type CardProps = { title: string; expanded: boolean; onExpandChange(expanded: boolean): void; children: ReactNode };

export function ExpandableCard({ title, expanded, onExpandChange, children }: CardProps) {
  // The button's click reaches the header.
  const chevron = (
    <IconButton aria-label="show more" aria-expanded={expanded}>
      <ExpandMoreIcon sx={{ rotate: expanded ? "180deg" : "0deg" }} />
    </IconButton>
  );
  // The parent owns the expanded state. Collapsing unmounts the children, so anything they hold in
  // local state, such as unsaved input, is lost.
  return (
    <Card variant="outlined">
      <CardHeader
        title={title}
        action={chevron}
        onClick={() => onExpandChange(!expanded)}
        slotProps={headerSlots}
        sx={{ cursor: "pointer" }}
      />
      <Collapse in={expanded} unmountOnExit>
        {children}
      </Collapse>
    </Card>
  );
}

type SectionProps = Pick<ProbeJobProps, "proData" | "isLoading" | "isUpdating"> & {
  title: string;
  description: string;
  /**
   * Must not be empty, because switching on falls back on the first option.
   */
  frequencyOptions: JobOption[];
  /** Saves the frequency alone, 0 for off. */
  onSwitch(frequency: number): Promise<unknown>;
  isNoDivider?: boolean;
  isScanning?: boolean;
  isDeviceDisconnected?: boolean;
  children: ReactNode;
};

/** A job's switch, over its controls while it is on. */
export function ProbeJobSection({ title, description, proData, onSwitch, frequencyOptions, children, ...state }: SectionProps) {
  // Marks the one section whose switch was used, so that only it shows progress, while isUpdating
  // disables the switches of its neighbours too.
  const [isSwitching, setIsSwitching] = useState(false);
  // A missing job and a frequency of 0 both count as off.
  const isOn = Boolean(proData?.frequency);

  // Switching on starts with the hourly option where there is one, such as id "3600" sent as 3600,
  // and otherwise with the first option. The callback has to resolve after a failed save as well,
  // since the progress is cleared only once the await has returned.
  async function toggle(turnsOn: boolean) {
    const hourly = frequencyOptions.find(({ label }) => label === "1 Hour") ?? frequencyOptions[0];
    setIsSwitching(true);
    await onSwitch(turnsOn ? Number(hourly.id) : 0);
    setIsSwitching(false);
  }

  return (
    <Stack
      component="section"
      aria-label={title}
      sx={{ gap: 4, mx: 4, py: 4, borderBottom: state.isNoDivider ? 0 : 1, borderColor: "divider" }}
    >
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 3 }}>
        <div>
          <Typography variant="h5" component="h3">
            {title}
          </Typography>
          <Typography variant="body2" color="textSecondary">
            {description}
          </Typography>
        </div>
        <BehindProgress isBusy={isSwitching} aria-label="Saving">
          <Switch
            checked={isOn}
            disabled={isSwitching || state.isLoading || state.isUpdating || state.isScanning || state.isDeviceDisconnected}
            onChange={(_event, turnsOn) => toggle(turnsOn)}
            slotProps={{ input: { "aria-label": title } }}
          />
        </BehindProgress>
      </Stack>
      {isOn && children}
    </Stack>
  );
}

export function VlanScanSettingsCard() {
  const { customerId = "", locationId = "" } = useParams();
  const { locationHeaderData: header } = use(LocationContext);
  // Without header data the button is disabled too, since neither the hub's state nor its VLAN
  // support is known yet.
  const isDisabled = !(header?.isHubOnline && header.hasVlanSupport);

  // The reason is given only once the header data is there, so it doesn't flash up while the
  // location loads.
  return (
    <Card variant="outlined">
      <CardHeader title="Network VLANs Scanned" subheader="Configure the VLANs that the Velmora Pro device scans" slotProps={headerSlots} />
      <CardActions>
        <Button
          variant="text"
          component={Link}
          to={locationAddress({ customerId, locationId }, "settings/vlan-settings")}
          disabled={isDisabled}
        >
          Manage
        </Button>
        <ReasonIcon reason={header && isDisabled && "The Velmora Pro router automatically scans any VLANs configure"} />
      </CardActions>
    </Card>
  );
}
