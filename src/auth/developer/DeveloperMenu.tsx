/*
 * Shows the switches that developers reach from the login page. The environment field only passes
 * its choice to the `environment` object that the page owns, and takes effect without a reload.
 * The other switches each keep a flag in local storage and reload the page, so that it starts
 * again with the new value. Both the environment field and the biometric switch depend on where
 * the app runs.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { Environment } from "~/services/environment";
import { capitalize } from "~/services/format/capitalize";
import { reloadPage } from "~/services/page";
import { usePlatform } from "~/services/phone/platform";
import { useLocalStorage } from "~/services/storage/useStorage";
import { TextField } from "~/ui/form/TextField";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DevMenuKey } from "../DevMenuKey";
import { type EnvironmentSwitch, OffersEnvironmentSwitchContext } from "./useEnvironmentSwitch";

const environments = Object.values(Environment).map((value) => ({ value, label: capitalize(value) }));

// Long enough to read the snackbar.
const RELOAD_DELAY_MS = 1000;

/**
 * `environment` comes from the login page because the form must see the same pending state: a
 * second call of the hook here would keep its own, and the form would not be held back.
 */
export function DeveloperMenu({ environment }: { environment: EnvironmentSwitch }) {
  const offersEnvironmentSwitch = use(OffersEnvironmentSwitchContext);
  const [isNative] = usePlatform();

  return (
    <Stack
      component="section"
      aria-labelledby="developer-menu"
      sx={{ mt: 5, p: 3, gap: 2, border: 1, borderColor: "error.main", borderRadius: 1 }}
    >
      <Typography id="developer-menu" variant="h5" component="h2">
        Developer Menu
      </Typography>
      {offersEnvironmentSwitch && (
        <TextField
          select
          variant="outlined"
          label="Environment"
          options={environments}
          value={environment.currentEnvironment}
          onChange={(event) => environment.changeEnvironment(event.target.value)}
          sx={{ mt: 1 }}
        />
      )}
      <StoredSwitch
        label="Use New Unauthenticated UI"
        storageKey={DevMenuKey.newUnauthenticated}
        announce={(state) => `New Unauthenticated UI ${state}. Page will reload.`}
      />
      {isNative && (
        <StoredSwitch
          label="Enable Biometric Authentication"
          storageKey={DevMenuKey.enableBiometric}
          announce={(state) => `Biometric Authentication ${state}.`}
        />
      )}
    </Stack>
  );
}

type SwitchProps = { label: string; storageKey: string; announce: (state: "enabled" | "disabled") => string };

/**
 * The value is stored before the reload is scheduled, so the page that starts a second later
 * already finds it.
 */
function StoredSwitch({ label, storageKey, announce }: SwitchProps) {
  const { enqueueSuccessSnackbar } = useSnackbar();
  const [stored, store] = useLocalStorage(storageKey, false);

  function toggle(isOn: boolean) {
    store(isOn);
    enqueueSuccessSnackbar(announce(isOn ? "enabled" : "disabled"));
    setTimeout(() => reloadPage(), RELOAD_DELAY_MS);
  }

  // Nothing but the value `true` shows as on; a missing key falls back to `false`.
  return <FormControlLabel label={label} control={<Switch checked={stored === true} onChange={(_event, isOn) => toggle(isOn)} />} />;
}
