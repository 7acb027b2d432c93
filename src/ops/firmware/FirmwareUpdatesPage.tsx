/*
 * Lets ops staff add, edit and remove firmware versions in one shared form. The editor owns the
 * form, the mode and the drafts, while FirmwareVersionForm draws the fields and asks for mode
 * changes through changeMode. Submitting picks the mutation that fits the mode. A failure leaves
 * the form as it stands, and a success empties it.
 */
import ToggleButton from "@mui/material/ToggleButton";
import ToggleButtonGroup from "@mui/material/ToggleButtonGroup";
import { useRef, useState } from "react";
import { useForm } from "react-hook-form";
import { failureText } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { OpsToolPage } from "../OpsToolPage";
import { FirmwareVersionForm } from "./FirmwareVersionForm";
import {
  type FirmwareVersionRecord,
  useAddOsVersionMutation,
  useGetFirmwareCatalogQuery,
  useRemoveOsVersionMutation,
  useUpdateOsVersionMutation,
} from "./firmwareCatalog.slice";
import {
  type FirmwareMode,
  type FirmwareValues,
  isBegun,
  NO_DEVICE_TYPE,
  NO_VERSION,
  toNewVersion,
  toUpdatedVersion,
  versionValues,
} from "./firmwareValues";

const MODES = {
  add: { label: "Add", successText: "OS version added." },
  update: { label: "Edit", successText: "OS version updated." },
  remove: { label: "Remove", successText: "OS version removed." },
};

const DEFAULTS: FirmwareValues = { ...NO_DEVICE_TYPE, ...NO_VERSION };

export function FirmwareUpdatesPage() {
  const [isAvailable] = useSplitTreatment(FeatureFlag.opsToolOsPromotion);
  return (
    <OpsToolPage page="os-promotion" title="Firmware Updates" isWide>
      {isAvailable && <FirmwareCatalogEditor />}
    </OpsToolPage>
  );
}

/**
 * This is a component of its own so that the catalog is requested only when the feature flag lets
 * it render.
 */
function FirmwareCatalogEditor() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const catalog = useGetFirmwareCatalogQuery();
  const [addOsVersion] = useAddOsVersionMutation();
  const [updateOsVersion] = useUpdateOsVersionMutation();
  const [removeOsVersion] = useRemoveOsVersionMutation();
  const [mode, setMode] = useState<FirmwareMode>("add");
  const form = useForm({ mode: "onChange", defaultValues: DEFAULTS });
  const { isSubmitting } = form.formState;
  // Holds what was typed in a mode that was left, under that mode's name. It is a ref because
  // nothing on screen depends on it, so a change needs no render.
  const drafts = useRef<{ [mode in FirmwareMode]?: FirmwareValues }>({});

  /** The device type stays chosen. The version's fields start from the entry, from what was typed before another mode, or empty. */
  function changeMode(next: FirmwareMode, entry?: FirmwareVersionRecord) {
    const values = form.getValues();
    // Release notes typed in "add" are put aside when Edit is pressed on an entry, and come back
    // when the user returns to "add". This runs before the reset below, which replaces the form's
    // values.
    if (next !== mode && isBegun(values)) drafts.current[mode] = values;
    // Choosing another entry within the same mode takes no draft, and neither does "remove", which
    // always starts with empty version fields or those of the given entry.
    const draft = next === mode || next === "remove" ? undefined : drafts.current[next];
    setMode(next);
    // A given entry wins over a draft, so pressing Edit shows that entry and not an earlier
    // unfinished edit.
    form.reset(entry ? { ...values, ...versionValues(entry) } : (draft ?? { ...values, ...NO_VERSION }));
  }

  function send(values: FirmwareValues) {
    if (mode === "add") return addOsVersion(toNewVersion(values));
    if (mode === "update") {
      // The entry's stored URL goes along so that a changed one can be noticed: the file name and
      // size recorded for the old file are then sent empty.
      const entries = catalog.data?.catalog.flatMap(({ firmwares }) => firmwares);
      return updateOsVersion(toUpdatedVersion(values, entries?.find(({ _id }) => _id === values.id)?.url));
    }
    // A removal names a version and the chosen models, not the entry's id.
    return removeOsVersion({ firmwareVersion: values.firmwareVersion, models: values.models });
  }

  async function submit(values: FirmwareValues) {
    // The mutation's promise resolves with an error field instead of rejecting, so a failure has
    // to be looked for here.
    const { error } = await send(values);
    if (error) return enqueueErrorSnackbar(failureText(error, `Unable to ${mode} OS version`));
    enqueueSuccessSnackbar(MODES[mode].successText);
    // An entry that was being edited may be another one by now. A new one that waits is still to be added.
    drafts.current = mode === "add" ? {} : { add: drafts.current.add };
    // The device type is emptied too, while the mode stays, so the next version starts again from
    // the brand.
    form.reset(DEFAULTS);
    return true;
  }

  // The toggle is disabled during a submit because its success resets the form, which would wipe
  // what was typed in another mode meanwhile. Pressing the active button gives null, which is
  // ignored so that one mode stays chosen. The form is told of isFetching and not isLoading, so
  // entries are also held back while the catalog is read again after a change.
  return (
    <>
      <ToggleButtonGroup
        exclusive
        size="small"
        color="primary"
        aria-label="mode toggle"
        value={mode}
        disabled={isSubmitting}
        onChange={(_, next) => next && changeMode(next)}
        sx={{ mb: 4 }}
      >
        {Object.entries(MODES).map(([value, { label }]) => (
          <ToggleButton key={value} value={value} aria-label={`${value} mode`} sx={{ px: 2 }}>
            {label}
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
      {catalog.isError && <ReadFailure text="The firmware catalog could not be loaded." onReload={catalog.refetch} />}
      <FormV2 formContext={form} onSuccess={submit}>
        <FirmwareVersionForm
          mode={mode}
          catalog={catalog.data?.catalog ?? []}
          isLoadingCatalog={catalog.isFetching}
          onModeChange={changeMode}
        />
      </FormV2>
    </>
  );
}
