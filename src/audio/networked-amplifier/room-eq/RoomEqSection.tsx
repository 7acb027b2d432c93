/*
 * Lets a zone's room equalizer be set by preset, by file or band by band. What is shown comes from
 * useRoomEq, which lays edits still waiting to be sent over the stored bands. Single edits go back
 * through editBand, while a chosen preset and an imported file both go through replaceBands. The
 * curve, the cards and the export read the same list of bands, so an export includes edits that
 * are not sent yet.
 */
import FileUploadIcon from "@mui/icons-material/FileUploadOutlined";
import Button from "@mui/material/Button";
import Grid from "@mui/material/Grid";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import { type ChangeEvent, useRef } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { CsvButton } from "~/ui/grid/export/CsvButton";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { EqCurve } from "../../eq/EqCurve";
import { toEqCurveItems } from "../../eq/eqResponse";
import { SettingSelect } from "../../SettingControls";
import type { AmpBand } from "../ampRecords";
import { EditorSection } from "../editor/EditorSection";
import type { AmpZoneState } from "../editor/useAmpZoneState";
import { RoomEqBandCard } from "./RoomEqBandCard";
import { CSV_COLUMNS, parseBands } from "./roomEq";
import { useRoomEq } from "./useRoomEq";

/**
 * Built from the columns that parseBands looks for, so an exported file can be imported again.
 */
const fileColumns = CSV_COLUMNS.map((field) => ({ field }));

export function RoomEqSection({ zoneState }: { zoneState: AmpZoneState }) {
  const { presetMetadata: presets } = zoneState;
  const { modifiedBiquads: bands, defaultPresetIndex, zoneNameForFile, editBand, replaceBands } = useRoomEq(zoneState);
  // Decides about the curve alone; the presets, the file buttons and the cards do not depend on
  // it.
  const [hasCurve] = useSplitTreatment(FeatureFlag.dorvikAmpRedesign);

  // An option's value is its position in the preset list. With three presets they are 0 to 2 and
  // Custom is 3, the position matchingPreset gives when nothing matches. Custom is disabled, so it
  // can be shown but not chosen; choosing it would index past the end of the presets.
  const presetOptions = [
    ...presets.map(({ presetName }, value) => ({ value, label: presetName })),
    { value: presets.length, label: "Custom", disabled: true },
  ];

  return (
    <EditorSection title="Room EQ">
      <Stack component={Paper} variant="outlined" sx={{ p: { xs: 2, sm: 3 }, gap: 3 }}>
        <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
          <SettingSelect
            label="Room Preset"
            width={240}
            options={presetOptions}
            value={defaultPresetIndex}
            onChange={(position) => replaceBands(presets[position].presets)}
          />
          <CsvButton getFile={() => ({ name: zoneNameForFile, rows: bands, columns: fileColumns })}>Export</CsvButton>
          <RoomEqImportButton onImportHandler={replaceBands} />
        </Stack>
        {hasCurve && <EqCurve items={toEqCurveItems(bands)} />}
        <Grid container spacing={3}>
          {bands.map((band) => (
            <Grid key={band.biquadId} size={{ xs: 12, md: 6, lg: 4 }}>
              <RoomEqBandCard band={band} onChange={(member, value) => editBand(band.biquadId, member, value)} />
            </Grid>
          ))}
        </Grid>
      </Stack>
    </EditorSection>
  );
}

/**
 * The visible button only clicks a hidden file input through the ref; the input's change event
 * does the import.
 */
function RoomEqImportButton({ onImportHandler }: { onImportHandler(bands: AmpBand[]): void }) {
  const chooser = useRef<HTMLInputElement>(null);
  const { enqueueErrorSnackbar } = useSnackbar();

  async function importFile({ target }: ChangeEvent<HTMLInputElement>) {
    // Must be taken before the input is cleared, because clearing it also empties its file list.
    const file = target.files?.[0];
    if (!file) return;
    // Or the same file could not be chosen again.
    target.value = "";
    // A file that cannot be read becomes empty text, which parseBands refuses, so both kinds of
    // failure end in the same message.
    const bands = parseBands(await file.text().catch(() => ""));
    // The bands are passed on only when the whole file was accepted, so a bad line never leads to
    // a partial import.
    if (bands) onImportHandler(bands);
    else enqueueErrorSnackbar("This is not a room EQ file. Nothing was imported.");
  }

  return (
    <>
      <Button variant="text" size="small" startIcon={<FileUploadIcon />} onClick={() => chooser.current?.click()}>
        Import
      </Button>
      <input ref={chooser} hidden type="file" accept=".csv" data-testid="file-upload" onChange={importFile} />
    </>
  );
}
