/*
 * Shows the SD card switches of a zone, each bound to the field of the same name in its settings.
 */
import { bindFields } from "../../controls/bindFields";
import { SwitchLine } from "../../controls/SwitchLine";
import { TitledCard } from "../../controls/TitledCard";
import type { SdSettings } from "../zoneRecords";

type Props = {
  /** Absent until the zone's record has been read. */
  settings?: SdSettings;
  update(changes: SdSettings): unknown;
  /** Activity zones know no target, and so save no pictures of one. */
  savesPictures?: boolean;
};

/**
 * These values are only displayed while the settings are absent, when the switches are disabled.
 */
const UNTIL_READ: SdSettings = { triggerSdCardSnapshot: true, triggerSdRecording: true, saveSourcePicture: true, saveTargetPicture: false };

export function SdSettingsCard({ settings, update, savesPictures }: Props) {
  const field = bindFields(settings ?? UNTIL_READ, update);
  // The one name picks both the value shown and the field that a switch changes, and its type
  // keeps it to existing settings.
  const row = (title: string, name: keyof SdSettings) => <SwitchLine title={title} disabled={!settings} {...field(name)} />;
  return (
    <TitledCard title="SD Settings">
      {row("Trigger SD Card Snapshot", "triggerSdCardSnapshot")}
      {row("Trigger SD Card Recording", "triggerSdRecording")}
      {savesPictures && row("Save Original Picture to SD Card", "saveSourcePicture")}
      {savesPictures && row("Save Target Picture to SD Card", "saveTargetPicture")}
    </TitledCard>
  );
}
