/*
 * Draws the fields for one firmware version beside the list of those that exist for the chosen
 * device type. Brand, category and type narrow the catalog step by step, and the type found
 * supplies the models and the entries. The values live in the parent's form context, and a chosen
 * entry goes up through onModeChange, which fills the fields from it. The mode decides which
 * fields are mounted: "add" has no choice of an existing version, and "remove" has no version
 * details.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { DateTimePicker } from "@mui/x-date-pickers/DateTimePicker";
import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import type { Dayjs } from "dayjs";
import { flushSync } from "react-dom";
import { useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { pickerFieldProps, usePickerField } from "~/ui/form/pickerFieldProps";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { WITHOUT_BLANKS } from "../opsFields";
import { ExistingFirmwareVersions } from "./ExistingFirmwareVersions";
import type { FirmwareDeviceType, FirmwareVersionRecord } from "./firmwareCatalog.slice";
import { newestFirst, RELEASE_TIERS, validateFirmwareUrl } from "./firmwareRules";
import { type FirmwareMode, type FirmwareValues, NO_VERSION } from "./firmwareValues";

type Props = {
  mode: FirmwareMode;
  catalog: FirmwareDeviceType[];
  isLoadingCatalog: boolean;
  /**
   * With an entry, the version's fields are filled from it. Without one, the parent decides what
   * they start from.
   */
  onModeChange: (mode: FirmwareMode, entry?: FirmwareVersionRecord) => void;
};

const SUBMIT_LABELS = { add: "Add Version", update: "Update Version", remove: "Remove Version" };

/**
 * Repeated texts become one option. Three device types of the same brand give that brand three
 * times, but it must be offered once.
 */
const toOptions = (texts: string[]) => [...new Set(texts)].map((text) => ({ value: text, label: text }));

export function FirmwareVersionForm({ mode, catalog, isLoadingCatalog, onModeChange }: Props) {
  const { control, reset, getValues, setFocus } = useFormContext<FirmwareValues>();
  const [brand, category, type, id] = useWatch({ control, name: ["brand", "category", "type", "id"] });
  // Until a brand is chosen, nothing matches. The lists that follow are then empty, which is what
  // disables their selects.
  const ofBrand = catalog.filter((one) => one.brandName === brand);
  const ofCategory = ofBrand.filter((one) => one.category === category);
  const deviceType = ofCategory.find((one) => one.type === type);
  // The spread makes a copy, because sort works in place and the array belongs to the cached
  // catalog.
  const entries = [...(deviceType?.firmwares ?? [])].sort((a, b) => newestFirst(a.firmwareVersion, b.firmwareVersion));
  const entryWith = (wantedId: unknown) => entries.find(({ _id }) => _id === wantedId);
  const entryModels = entryWith(id)?.models ?? [];

  /** Each choice empties those that depend on it. What was typed for a new version stays. */
  function choice(name: string, label: string, texts: string[], dependent: Partial<FirmwareValues>) {
    // Outside "add" the version fields came from an entry of the former device type, so they are
    // emptied together with the id. In "add" just the models go, since they belong to that type.
    // The dependent fields are spread last: a new brand empties category and type, a new type
    // neither. getValues must already hold the new choice when this runs, or the reset would bring
    // the old one back.
    return (
      <FormField
        name={name}
        type="select"
        label={label}
        required
        disabled={texts.length === 0}
        options={toOptions(texts.toSorted())}
        onValueChange={() => reset({ ...getValues(), ...(mode === "add" ? { models: [] } : NO_VERSION), ...dependent })}
      />
    );
  }

  /** On a phone the fields stand above the list, out of sight. */
  function edit(entry: FirmwareVersionRecord) {
    // In "remove" mode the version field is not mounted. flushSync makes React render the "update"
    // fields at once, so that setFocus has a field to find.
    flushSync(() => onModeChange("update", entry));
    setFocus("firmwareVersion");
  }

  // Choosing an existing version calls onModeChange with the current mode, which loads the entry
  // without a change of mode. The option labels include the models because two entries can share a
  // version number. For a removal just the entry's own models are offered. Otherwise they are
  // added to those of the device type, so a model the type no longer lists can still be shown as
  // chosen.
  return (
    <Box
      sx={{
        display: "grid",
        gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "repeat(2, minmax(0, 560px))" },
        gap: 6,
        alignItems: "start",
      }}
    >
      <Box sx={{ display: "flex", flexDirection: "column", gap: 3.5 }}>
        {choice(
          "brand",
          "Brand",
          catalog.map((one) => one.brandName),
          { category: "", type: "" },
        )}
        {choice(
          "category",
          "Category",
          ofBrand.map((one) => one.category),
          { type: "" },
        )}
        {choice(
          "type",
          "Device Type",
          ofCategory.map((one) => one.type),
          {},
        )}
        {mode !== "add" && (
          <FormField
            name="id"
            type="select"
            label="Existing Version"
            required
            disabled={isLoadingCatalog || entries.length === 0}
            options={entries.map(({ _id, firmwareVersion = "", models = [] }) => ({
              value: _id,
              label: `${firmwareVersion} (${models.join(", ")})`,
            }))}
            onValueChange={(chosenId) => onModeChange(mode, entryWith(chosenId))}
          />
        )}
        <FormField
          name="models"
          type="select"
          multiple
          label="Models"
          required
          disabled={!deviceType}
          options={toOptions(mode === "remove" ? entryModels : [...(deviceType?.models ?? []), ...entryModels])}
        />
        {mode !== "remove" && <VersionFields storedVersion={entryWith(id)?.firmwareVersion} />}
        <SubmitButton color={mode === "remove" ? "error" : "primary"} sx={{ alignSelf: "flex-start" }}>
          {SUBMIT_LABELS[mode]}
        </SubmitButton>
      </Box>
      {deviceType && (
        <section>
          <Typography variant="h3" sx={{ mb: 2 }}>
            Existing Versions
          </Typography>
          <ExistingFirmwareVersions data={deviceType} isLoading={isLoadingCatalog} onUpdateVersion={edit} />
        </section>
      )}
    </Box>
  );
}

/** The edited entry's own version passes, whatever its form. */
function VersionFields({ storedVersion }: { storedVersion?: string }) {
  // The chosen tiers are added to the known ones in the options, so a stored tier outside
  // RELEASE_TIERS remains visible and can be unticked.
  const tiers: string[] = useWatch({ name: "releaseTiers" });
  return (
    <>
      <FormField
        name="firmwareVersion"
        label="Firmware Version"
        required
        validation={{
          validate: (version) =>
            version === storedVersion || /^\d+(\.\d+)*$/.test(version) || "Use numbers separated by dots, such as 2.7.0.4",
        }}
        transform={WITHOUT_BLANKS}
      />
      <FormField
        name="url"
        label="URL"
        required
        validation={{ validate: (url, { releaseTiers }) => validateFirmwareUrl(url, releaseTiers.join(",")) }}
        transform={WITHOUT_BLANKS}
      />
      <ReleaseDateField />
      <FormField name="releaseTiers" type="select" multiple label="Release Tiers" options={toOptions([...RELEASE_TIERS, ...tiers])} />
      <FormField name="releaseNotes" label="Release Notes" multiline minRows={3} />
      <FormField name="supported" type="checkbox" label="Supported" />
    </>
  );
}

function ReleaseDateField() {
  // The date is optional, so null passes. A date typed halfway is a Dayjs object that is not
  // valid, and gets the message.
  const validation = { validate: (date: Dayjs | null) => !date || date.isValid() || "Please enter a valid date" };
  const [field] = usePickerField({ name: "releaseDate", validation }, null as Dayjs | null);
  // The picker cannot work with Dayjs values without an adapter from a LocalizationProvider above
  // it.
  return (
    <LocalizationProvider dateAdapter={AdapterDayjs}>
      <DateTimePicker
        label="Release Date"
        value={field.value}
        onChange={field.setValue}
        inputRef={field.inputRef}
        slotProps={{ textField: pickerFieldProps(field, undefined) }}
      />
    </LocalizationProvider>
  );
}
