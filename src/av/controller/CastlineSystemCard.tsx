/*
 * Draws settings cards with a "Manage" link, and fills one with the unit counts of the location's
 * Castline system. `SiteSettingCard` is the plain layout, which knows nothing of Castline.
 * `SystemSummary` feeds it from the system hooks, and the two exported Castline cards differ in
 * label case, icon and whether "Manage" can be disabled.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { FontIcon } from "~/ui/icons/FontIcon";
import { InfoItem } from "~/ui/text/InfoItem";
import { useCastlineAddresses, useCastlineSystem } from "./useCastlineSystem";

type SiteSettingCardProps = {
  title: string;
  subTitle?: string;
  icon?: ReactNode;
  /**
   * Without it there is neither a "Manage" button nor a reason icon.
   */
  linkTo?: string;
  isDisabled?: boolean;
  /** Says why "Manage" is disabled. */
  disabledDescription?: string;
  details?: ReactNode;
  /**
   * Without a label no status appears, whatever `isSettingDisabled` says.
   */
  statusLabel?: string;
  /**
   * Left out, it counts as false, so a labelled status reads ENABLED.
   */
  isSettingDisabled?: boolean;
  children?: ReactNode;
};

export function SiteSettingCard(props: SiteSettingCardProps) {
  const { title, subTitle, icon, linkTo, isDisabled, disabledDescription, details, statusLabel, isSettingDisabled, children } = props;
  // The reason reaches the icon only when there is a link and it is disabled, so callers may pass
  // a description unconditionally. The automatic margin keeps details and status at the right edge
  // even when there is no button.
  const foot = (
    <Stack direction="row" sx={{ flexGrow: 1, alignItems: "center", gap: 1 }}>
      {linkTo && (
        <Button component={Link} to={linkTo} variant="text" disabled={isDisabled}>
          Manage
        </Button>
      )}
      <ReasonIcon reason={linkTo && isDisabled && disabledDescription} />
      <Stack direction="row" sx={{ ml: "auto", alignItems: "center", gap: 2 }}>
        {details}
        {statusLabel && (
          <Typography variant="body2">
            {statusLabel}:{" "}
            <Typography component="span" variant="inherit" sx={{ color: isSettingDisabled ? "ink.error" : "ink.success" }}>
              {isSettingDisabled ? "DISABLED" : "ENABLED"}
            </Typography>
          </Typography>
        )}
      </Stack>
    </Stack>
  );
  return (
    <SettingsCard icon={icon} title={title} description={subTitle} action={foot}>
      {children}
    </SettingsCard>
  );
}

type SummaryProps = Pick<SiteSettingCardProps, "icon" | "isDisabled" | "disabledDescription"> & {
  /**
   * Read by position, so the order must stay as named here.
   */
  labels: [transmitters: string, receivers: string, transceivers: string];
};

function SystemSummary({ labels: [transmitters, receivers, transceivers], ...cardProps }: SummaryProps) {
  // Counts appear only once a Castline system is known. Zero transmitters or receivers are still
  // shown as 0, but transceivers are left out at zero.
  const system = useCastlineSystem();
  return (
    <SiteSettingCard
      title="Castline System Management"
      subTitle="Configure settings across all Castline source transmitters and video/audio receivers at this location"
      linkTo={useCastlineAddresses().system}
      {...cardProps}
    >
      {system?.hasCastlineSystem && (
        <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 5, rowGap: 1 }}>
          <InfoItem title={transmitters} value={system.transmitterCount} />
          <InfoItem title={receivers} value={system.receiverCount} />
          {Boolean(system.transceiverCount) && <InfoItem title={transceivers} value={system.transceiverCount} />}
        </Stack>
      )}
    </SiteSettingCard>
  );
}

/** In the location's Entertainment category. */
export function CastlineSystemCard() {
  // While the system is undefined the link is disabled without a reason, so nobody is told to
  // install a system before it is known that there is none.
  const system = useCastlineSystem();
  return (
    <SystemSummary
      labels={["Transmitters", "Receivers", "Transceivers"]}
      isDisabled={!system?.hasCastlineSystem}
      disabledDescription={system && "Please install a Castline system at this location that supports this feature."}
    />
  );
}

/** On the controller's configure page. */
export function CastlineManagement() {
  const icon = <FontIcon variant="media-castline" color="primary" sx={{ fontSize: "2rem" }} />;
  // Passes no `isDisabled`, so "Manage" stays usable here whatever the system hook answers.
  return <SystemSummary labels={["transmitters", "receivers", "transceivers"]} icon={icon} />;
}
