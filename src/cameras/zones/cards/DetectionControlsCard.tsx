/*
 * Shows a switch and a sensitivity slider for each kind of object a zone can detect. Moving either
 * one writes the whole detection of that kind, with the other half filled in.
 */
import FormGroup from "@mui/material/FormGroup";
import { SettingSlider } from "../../controls/SettingSlider";
import { SwitchLine } from "../../controls/SwitchLine";
import { TitledCard } from "../../controls/TitledCard";
import type { WriteFields } from "../../controls/useCameraRecord";
import { type DetectedObject, type Detection, SENSITIVITY_RANGE, type ZoneRules } from "../zoneRecords";

type Props = {
  /** Absent until the zone's record has been read. */
  rules?: ZoneRules;
  update: WriteFields<ZoneRules>;
  /** Straight from above, a camera tells only persons apart. */
  displayFisheyeCeiling?: boolean;
};

/**
 * Fills in whatever a zone's record does not give for a kind of object.
 */
const NOT_DETECTED: Detection = { sensitivity: 0, switch: false };

export function DetectionControlsCard({ rules, update, displayFisheyeCeiling = false }: Props) {
  function row(title: string, field: DetectedObject) {
    const detection = { ...NOT_DETECTED, ...rules?.[field] };

    function change(half: Partial<Detection>) {
      // The second argument builds the same change from a fresh record instead of the values on
      // screen. If the switch is turned on while 40 is shown but the fresh record holds 60, the
      // function keeps 60, where the first argument would write 40 back.
      update({ [field]: { ...detection, ...half } }, (fresh) => ({ [field]: { ...NOT_DETECTED, ...fresh[field], ...half } }));
    }

    return (
      <FormGroup role="group" aria-label={`${title} settings`}>
        <SwitchLine title={title} value={detection.switch} disabled={!rules} onChange={(isOn) => change({ switch: isOn })} />
        <SettingSlider
          label="sensitivity"
          {...SENSITIVITY_RANGE}
          value={detection.sensitivity}
          disabled={!detection.switch}
          onChange={(sensitivity) => change({ sensitivity })}
        />
      </FormGroup>
    );
  }

  return (
    <TitledCard title="Detection Controls">
      {row("Person Detection", "humanDetection")}
      {!displayFisheyeCeiling && row("Vehicle Detection", "vehicleDetection")}
      {!displayFisheyeCeiling && row("Non-motor Vehicle Detection", "nonMotorVehicleDetection")}
    </TitledCard>
  );
}
