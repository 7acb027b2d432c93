/*
 * Draws the card for a location's content filtering: a switch in the header, a link to the
 * settings page beneath it, and a short summary beside the link's title. The caller hands in the
 * location header and the device list, while the filtering state is read here by location id.
 * Header, devices and a feature flag are boiled down to one answer, isUnavailable, which closes
 * the switch and the link together so that they can't disagree.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { sentenceCase } from "~/services/format/capitalize";
import { locationAddress } from "~/services/session/addresses";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { Card } from "~/ui/older/Card";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import { hasOnlyR70Router, useContentFiltering } from "../content-filtering/locationFiltering";
import { FeatureHeader, HouseholdSwitch } from "../HouseholdSwitch";

// A phone has no room for the summary beside the title.
const wrapping = { "& .SettingLink--contentWrapper": { flexWrap: "wrap", columnGap: 4 } };

/** Without `header`, which could not be read then, the settings are closed for no reason that could be named. */
export function NetworkSettingsCard({ header, devices }: { header?: LocationHeader; devices?: DeviceListItem[] }) {
  const ids = useLocationIds();
  const { currentData: filtering } = useContentFiltering(ids.locationId);
  const [offersFilteringOnR70] = useSplitTreatment(FeatureFlag.routerR70ShowContentFiltering);
  // A location whose sole router is an R70 needs the flag as well as the header's support: with
  // the flag off this is false, with it on true. For other routers the flag makes no difference.
  const isSupported = header?.supportContentFiltering && (offersFilteringOnR70 || !hasOnlyR70Router(devices));
  // The plain header.isRouterOnline relies on the order here: a truthy isSupported proves that
  // header exists, and without one the test stops before reaching it.
  const isUnavailable = !isSupported || !header.isRouterOnline;

  // Asks for support but not for an online router, so a router that drops out closes the controls
  // while the filtering state that was read stays visible.
  const summary = filtering && isSupported && (
    <Stack direction="row" sx={{ gap: 4 }}>
      <SummaryValue
        caption="Security"
        text={filtering.isContentFilteringEnabled ? "Enabled" : "Disabled"}
        isGood={filtering.isContentFilteringEnabled}
      />
      {filtering.contentFilteringOption && (
        <SummaryValue caption="Content Filtering" text={sentenceCase(filtering.contentFilteringOption)} isGood />
      )}
    </Stack>
  );

  return (
    <Card noPadding>
      <FeatureHeader
        title="Network Settings"
        warning={header && isUnavailable && "Please install a router at this location that supports this feature"}
      >
        <HouseholdSwitch
          flag="hasContentFilteringEnabled"
          id="toggle-settings"
          ariaLabel="Toggle Settings"
          disabled={isUnavailable}
          enabledText="Content Filtering enabled."
          disabledText="Content Filtering disabled."
          failureText="Content Filtering could not be enabled."
        />
      </FeatureHeader>
      <SettingLink
        title="Content Filtering & Network Security Settings"
        description="Configure network security settings and web content filtering policies at this location"
        linkTo={locationAddress(ids, "network-settings/content-filtering")}
        disabled={isUnavailable}
        hasDisableStyling={false}
        contentLeft={summary}
        sx={[wrapping, isUnavailable && { "& h5": { color: "text.secondary" } }]}
      />
    </Card>
  );
}

/**
 * The colour follows isGood alone. Security turns to the error colour when disabled, while a
 * filtering option is shown as good whichever one it is.
 */
function SummaryValue({ caption, text, isGood }: { caption: string; text: string; isGood: boolean }) {
  return (
    <div>
      <Typography variant="caption" color="textSecondary">
        {caption}
      </Typography>
      <Typography sx={{ color: isGood ? "ink.success" : "ink.error" }}>{text}</Typography>
    </div>
  );
}
