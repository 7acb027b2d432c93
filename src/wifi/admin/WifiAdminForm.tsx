/*
 * Lays out the cards of the admin tab from one state object and decides which of them the site
 * gets to see. The chosen family drives the choice: group cards such as credentials, mesh and
 * factory default need the ORB family, while the optimization, proximity and bridge cards depend
 * on access point counts and feature flags. Fields are bound by name to the surrounding form, so
 * this component holds no values of its own.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { CountryCodeCard } from "../group-settings/CountryCodeCard";
import { MeshSettingsCard } from "../group-settings/MeshSettingsCard";
import { ChannelOptimizationCard } from "./ChannelOptimizationCard";
import { ControllerSettingsCard } from "./ControllerSettingsCard";
import { DeviceCredentialsCard } from "./DeviceCredentialsCard";
import { FactoryDefaultCard } from "./FactoryDefaultCard";
import { ApProximityCheckCard, WirelessBridgeModeCard } from "./toolCards";
import type { WifiAdminState } from "./useWifiAdminState";

export function WifiAdminForm({ formControls: state }: { formControls: WifiAdminState }) {
  // `hasEdits` disables the three tool cards at the bottom, so their tools cannot be started while
  // the form holds unsaved changes.
  const { isOrb, country, values, hasEdits, isAxWiFi6and7, isInOptimizeProximitySplit } = state;
  // The proximity check and bridge mode cards need two access points: with a count of 1
  // `isAxWiFi6and7` can be true, which shows the optimization card, but `hasPair` stays false.
  const hasPair = isAxWiFi6and7 && state.axWiFi6and7Count >= 2;
  return (
    <Stack spacing={4}>
      {state.familyOptions.length > 1 && (
        <FormField type="select" name="deviceFamily" label="Select Family" required options={state.familyOptions} sx={{ maxWidth: 400 }} />
      )}
      {isOrb && <DeviceCredentialsCard controllerId={state.controllerId} />}
      {isOrb && <ControllerSettingsCard {...state} />}
      {!country.countryCodeOptionsDisabled && (
        <>
          <WaitOrFailure read={country.countriesRead} text="The countries could not be read." wait={null} />
          {!country.isLoading && <CountryCodeCard countryCodeOptions={country.countryCodeOptions} />}
        </>
      )}
      {isOrb && (
        <>
          <MeshSettingsCard
            {...state}
            cardExpandedByDefault={values.isMeshEnabled}
            disableRegenerateButton={state.disableRegenerateMeshButton}
          />
          <CollapseCard title="Speaker Compatibility" open={false}>
            <Typography>
              Compatibility with wireless speakers is {values.sonosCompatibility === false ? "off" : "on"} for this controller.
            </Typography>
          </CollapseCard>
          {state.showFactoryDefault && <FactoryDefaultCard {...state} />}
        </>
      )}
      {isAxWiFi6and7 && isInOptimizeProximitySplit && <ChannelOptimizationCard {...state} disabled={hasEdits} />}
      {hasPair && isInOptimizeProximitySplit && <ApProximityCheckCard disabled={hasEdits} />}
      {hasPair && state.isInWirelessBridgeSplit && <WirelessBridgeModeCard disabled={hasEdits} />}
    </Stack>
  );
}
