/*
 * Leads a location through the first setup of its controller. The page picks between a loading
 * indicator, a redirect, a failure notice and the form; a submit goes to handleUpdate of
 * useControllerSetup. While the setup runs, the same form stays mounted with its cards disabled,
 * and the footer trades its buttons for a waiting notice. The chosen controller decides which
 * encryptions are offered, and the form corrects a choice that no longer fits.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect } from "react";
import { useFormContext, useFormState, useWatch } from "react-hook-form";
import { Navigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { useDialog } from "~/ui/dialogs/useDialog";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { WaitingArea } from "~/ui/fields/WaitingArea";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { CountryCodeCard } from "../group-settings/CountryCodeCard";
import { confirmIrreversibleWifiAction } from "../group-settings/confirmIrreversibleWifiAction";
import { MeshSettingsCard } from "../group-settings/MeshSettingsCard";
import { wifiAddress } from "../site/wifiAddress";
import { ControllerChoiceCard, PrimaryNetworkCard, SetupCredentialsCard } from "./setupCards";
import { type SetupAccessPoint, type SetupValues, useControllerSetup } from "./useControllerSetup";

/**
 * The order counts: the first entry that remains valid becomes the replacement when the chosen
 * encryption is not supported.
 */
const SetupEncryptionOptions = [
  { id: "wpa3", label: "WPA3-SAE" },
  { id: "wpa23-mixed", label: "WPA2/WPA3-Mixed" },
];

const DEFAULTS = { username: "", password: "", passwordRepeat: "", ssid: "", passphrase: "", encryption: "wpa23-mixed", countryCode: "US" };

/** Those that every band supports; all of them when there is none. */
function validEncryptions(controller?: SetupAccessPoint) {
  // One list per band. If one band names both options and another only wpa23-mixed, just
  // wpa23-mixed is shared. Without metadata there are no lists, every() is true for each option,
  // and both remain.
  const lists = Object.values(controller?.metadata.wireless?.encryptionTypes ?? {});
  const shared = SetupEncryptionOptions.filter(({ id }) => lists.every((list) => list.includes(id)));
  // The result is never empty, and the form relies on that when it reads modes[0].id.
  return shared.length > 0 ? shared : SetupEncryptionOptions;
}

export function ControllerSetupPage() {
  const ids = useLocationIds();
  const setup = useControllerSetup();
  // Has to come before the redirect: until the reads are done, the flags tested there say nothing
  // reliable about the location.
  if (setup.isLoading) return <PageLoadingIndicator />;
  // The setup in progress is exempt because the location's flags may change while it runs, and the
  // waiting notice must not vanish then. With replace, the Back button does not return here only
  // to be redirected again.
  if (!(setup.orbFactory && setup.hasORB) && !setup.isSetupInProgress) return <Navigate replace to={wifiAddress(ids, "configuration")} />;
  // Stops before the form mounts, because its default masterId is the first device in order of
  // priority and would be an arbitrary pick without the priorities.
  if (isFailedRead(setup.prioritiesRead) && !setup.isSetupInProgress) {
    return <WaitOrFailure read={setup.prioritiesRead} text="The access points' priorities as a controller could not be read." />;
  }
  return (
    <Box sx={{ maxWidth: 900, my: 4 }}>
      <FormV2<SetupValues> defaultValues={{ ...DEFAULTS, masterId: setup.devices.at(0)?.deviceId ?? "" }} onSuccess={setup.handleUpdate}>
        <ControllerSetupForm {...setup} />
      </FormV2>
    </Box>
  );
}

function ControllerSetupForm({ devices, isSetupInProgress, ...setup }: ReturnType<typeof useControllerSetup>) {
  const { open } = useDialog();
  const { setValue } = useFormContext();
  const { username, masterId, encryption } = useWatch<SetupValues>();
  const modes = validEncryptions(devices.find(({ deviceId }) => deviceId === masterId));
  // Undefined as long as the current choice is valid. With wpa23-mixed chosen and a controller
  // whose bands share only wpa3, this becomes "wpa3".
  const replacement = modes.some(({ id }) => id === encryption) ? undefined : modes[0].id;
  // Writing to the form is a side effect and may not happen during render. Once the value is
  // written, the next render finds it valid, replacement turns undefined and the effect rests.
  useEffect(() => {
    if (replacement) setValue("encryption", replacement);
  }, [replacement, setValue]);

  // During a setup the cards stay visible only if a username is in the form, that is, when the
  // values were entered in this visit. After a reload the form is back at its empty default, so
  // only the waiting notice shows.
  return (
    <Stack spacing={4}>
      {(!isSetupInProgress || username) && (
        <>
          <ControllerChoiceCard devices={devices} disabled={isSetupInProgress} />
          <SetupCredentialsCard disabled={isSetupInProgress} />
          <PrimaryNetworkCard disabled={isSetupInProgress} validSecurityModes={modes} />
          <MeshSettingsCard
            hideCollapseButtonOnDesktop
            disableMeshToggle={isSetupInProgress}
            showRadioOption={false}
            showRegenerateButton={false}
            openIrreversibleActionConfirmDialog={(action) => confirmIrreversibleWifiAction(action, open, setValue)}
          />
          <WaitOrFailure read={setup.countriesRead} text="The countries could not be read." wait={null} />
          {setup.hasInternationalDevice && (
            <CountryCodeCard
              countryCodeOptions={setup.countryOptions}
              countryCodeOptionsDisabled={setup.countryCodeOptionsDisabled || isSetupInProgress}
            />
          )}
        </>
      )}
      <SetupProgressFooter
        isUpdating={setup.isUpdating}
        isSetupInProgress={isSetupInProgress}
        isCountryKnown={!setup.hasInternationalDevice || Boolean(setup.countriesRead.currentData)}
      />
    </Stack>
  );
}

type FooterProps = { isUpdating: boolean; isSetupInProgress: boolean; isCountryKnown: boolean };

/**
 * isCountryKnown is true straight away where no device is international, so those locations never
 * wait for the list of countries.
 */
function SetupProgressFooter({ isUpdating, isSetupInProgress, isCountryKnown }: FooterProps) {
  const ids = useLocationIds();
  const { goBackOr } = useLeaveScreen();
  const { isValid } = useFormState();
  // Replaces the buttons altogether, so a running setup offers neither Save nor Cancel.
  if (isSetupInProgress) {
    return (
      <WaitingArea>
        <Typography variant="h5">Skylane Networks Tidewell setup is in progress.</Typography>
        <Typography>
          Velmora is searching for available access points. <strong>This could take up to 6 minutes.</strong>
        </Typography>
        <Typography>When setup is finished, we will let you know.</Typography>
      </WaitingArea>
    );
  }
  return (
    <FormActions
      rightAligned
      closeButtonId="addEditCustomer__cancelBtn"
      confirmButtonId="addEditCustomer__saveBtn"
      confirmButtonDisabled={!isValid || !isCountryKnown}
      isLoading={isUpdating}
      onCancel={() => goBackOr(wifiAddress(ids, "networks"))}
    />
  );
}
