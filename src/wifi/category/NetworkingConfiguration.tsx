/*
 * Shows two cards, one for Wi-Fi management and one for content filtering, each with a link to its
 * tool and a few figures. Both cards call `useNetworkSettings` themselves: the queries in it are
 * shared through the cache by their keys, while its local state is separate for each card. A card
 * waits only for its own main read, so a slow one does not hold up the other. When a tool cannot
 * be used its link is disabled, with a reason only where one can be given.
 */
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { TextLink } from "~/ui/text/TextLink";
import { SETUP_REQUIRED_TEXT } from "../networks/list/ConfigureNetworkAlert";
import type { SiteAccessPoint } from "../site/WirelessAccessPoint";
import { useNetworkSettings } from "./useNetworkSettings";

/**
 * Columns are at least 320px wide and wrap when there is no room for two. The inner `min` lets a
 * column shrink with a container narrower than that, which would otherwise overflow.
 */
export function NetworkingConfiguration() {
  return (
    <Box sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fit, minmax(min(320px, 100%), 1fr))", gap: 4 }}>
      <WifiManagementCard />
      <ContentFilteringCard />
    </Box>
  );
}

function WifiManagementCard() {
  const settings = useNetworkSettings();
  // `isLoadingError` is true only if the first read failed. When a later poll fails, the earlier
  // data remains and the card goes on showing it.
  const { accessPointsRead: read, isDisabledWiFiManagement: disabled, isEnrolledWiFiManagement: isEnrolled, getLinkTo } = settings;
  if (settings.isLoadingAccessPoints) return <PageLoadingIndicator />;

  // Worked out in any case, but shown only when the link is disabled. It is withheld while the
  // header is unknown or after the access points failed to load, as nobody can then say that none
  // is installed or connected.
  const reason = isEnrolled
    ? "All supported access points at this location are disconnected from Velmora."
    : "Please install one or more Velmora-enabled access points at this location to use this feature.";
  return (
    <SettingsCard
      title="Wi-Fi Management"
      description="View wireless clients, configure wireless networks, and modify radio settings across all access points at this location"
      action={
        <ManageLink
          to={getLinkTo("settings/wifi-management")}
          disabled={disabled}
          reason={settings.isHeaderKnown && !read.isLoadingError ? reason : ""}
        />
      }
    >
      {settings.hasUnconfiguredNetworks && <UnconfiguredNetworksNotice urlBase={getLinkTo("settings")} />}
      {read.isLoadingError ? (
        <ReadFailure text="The access points could not be read." onReload={read.refetch} />
      ) : (
        <AccessPointSummary
          accessPoints={settings.capableAccessPoints ?? []}
          disabled={disabled}
          hasPendingChanges={settings.hasPendingChanges}
          isEnrolled={isEnrolled}
        />
      )}
    </SettingsCard>
  );
}

/**
 * `urlBase` ends in `settings` without a slash; the rest of the path is appended to it.
 */
function UnconfiguredNetworksNotice({ urlBase }: { urlBase: string }) {
  return (
    <Alert severity="info">
      {SETUP_REQUIRED_TEXT}{" "}
      <TextLink variant="inherit" to={`${urlBase}/wifi-management/configuration/skylane-networks-wizard`}>
        Configure Network
      </TextLink>
    </Alert>
  );
}

type SummaryProps = { accessPoints: SiteAccessPoint[]; disabled: boolean; hasPendingChanges: boolean; isEnrolled: boolean };

function AccessPointSummary({ accessPoints, disabled, hasPendingChanges, isEnrolled }: SummaryProps) {
  // Disabled means that no access point is connected, so there is nothing to count, and the card
  // is left with its reason.
  if (disabled) return null;
  return (
    <Figures>
      <Figure caption="Access Points" value={`${accessPoints.length} connected`} />
      <Figure caption="Site Management" value={isEnrolled ? "Enrolled" : "Not enrolled"} color={isEnrolled ? "ink.success" : undefined} />
      {hasPendingChanges && <Figure caption="Settings" value="Pending changes" color="ink.warning" />}
    </Figures>
  );
}

function ContentFilteringCard() {
  const settings = useNetworkSettings();
  // The failure and the figures both depend on `disabled`: where filtering cannot be used, its
  // status does not matter, even if it was read.
  const { contentFilteringRead: read, isDisabledContentFiltering: disabled, isContentFilteringEnabled: isEnabled } = settings;
  if (settings.isLoadingContentFiltering) return <PageLoadingIndicator />;

  // One colour serves both figures, because `isEnabled` decides the text of both. With the option
  // "MODERATE" the second says "Moderate" when enabled and "Disabled" when not; without an option
  // it is left out.
  const color = isEnabled ? "ink.success" : "ink.error";
  return (
    <SettingsCard
      title="Content Filtering & Network Security Settings"
      description="Configure network security settings and web content filtering policies at this location."
      action={
        <ManageLink
          to={settings.getLinkTo("network-settings/content-filtering")}
          disabled={disabled}
          reason={settings.isHeaderKnown ? "Please install a router at this location that supports this feature." : ""}
        />
      }
    >
      {!disabled && read.isLoadingError && <ReadFailure text="The content filtering status could not be read." onReload={read.refetch} />}
      {!disabled && read.data && (
        <Figures>
          <Figure caption="Security" value={isEnabled ? "Enabled" : "Disabled"} color={color} />
          {settings.contentFilteringOption && (
            <Figure caption="Content Filtering" value={isEnabled ? settings.contentFilteringText : "Disabled"} color={color} />
          )}
        </Figures>
      )}
    </SettingsCard>
  );
}

/** `reason` says why it is disabled. */
function ManageLink({ to, disabled, reason }: { to: string; disabled: boolean; reason: string }) {
  // Rendered as a link, the button has no native `disabled`; MUI marks it with `aria-disabled`
  // instead, and the address stays on the element.
  return (
    <>
      <Button component={Link} to={to} variant="text" disabled={disabled}>
        Manage
      </Button>
      <ReasonIcon reason={disabled && reason} />
    </>
  );
}

function Figures({ children }: { children: ReactNode }) {
  return (
    <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 8, rowGap: 2, py: 2 }}>
      {children}
    </Stack>
  );
}

/**
 * Without a `color` the value keeps the inherited one.
 */
function Figure({ caption, value, color }: { caption: string; value: string; color?: string }) {
  return (
    <div>
      <Typography variant="caption" color="textSecondary">
        {caption}
      </Typography>
      <Typography sx={{ color, fontWeight: 500 }}>{value}</Typography>
    </div>
  );
}
