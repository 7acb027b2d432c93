/*
 * Combines the three zone records of a camera into props for the widget's cards. Records give the
 * entries and the switch positions, while the choice of entries to draw lives only in local state
 * and is never written. Intrusion and line detection depend on each other: turning one on writes
 * it first and then turns the other off if need be, and both switches are locked meanwhile.
 */
import { useState } from "react";
import { useCommand } from "~/ui/writes/useCommand";
import { useActivityZones, useIntrusionZones, useLineCrossings } from "../useZoneRecords";
import { storedIntrusionZone, storedLineCrossing } from "../zones.slice";
import { activityEntries, intrusionEntries, lineEntries, type ZoneEntry } from "./zoneLists";

const FAILURE = "There was a problem, please try again.";

/** Which entries are drawn on the picture. All are hidden again when the record or the other detection's state changes. */
function useShownEntries<Entry extends ZoneEntry>(entries: Entry[], record: unknown, isOtherOn?: boolean) {
  const [choice, setChoice] = useState({ record, isOtherOn, ids: [] as ZoneEntry["id"][] });
  // Setting state during render makes React render again at once, before the old choice reaches
  // the screen. The new choice holds the same `record`, which ends the repetition, so callers must
  // pass a stable reference and not an object built in each render.
  if (choice.record !== record || choice.isOtherOn !== isOtherOn) setChoice({ record, isOtherOn, ids: [] });

  const items = entries.map((entry) => ({ ...entry, enabled: choice.ids.includes(entry.id) }));
  function setItem(id: ZoneEntry["id"], enabled: boolean) {
    // Works from the last state, so that two quick clicks on different entries both count.
    setChoice((last) => ({ ...last, ids: enabled ? [...last.ids, id] : last.ids.filter((other) => other !== id) }));
  }
  return { items, setItem };
}

/** The state of the widget's three cards. A camera watches its intrusion areas or its lines, never both. */
export function useZoneCards(deviceId: string) {
  const activity = useActivityZones(deviceId);
  const intrusion = useIntrusionZones(deviceId);
  const lines = useLineCrossings(deviceId);
  const intrusionSwitch = useCommand<boolean>();
  const lineSwitch = useCommand<boolean>();
  // A record that has not been read counts as off.
  const isIntrusionOn = Boolean(intrusion.record?.intrusionDetectionEnabled);
  const isLineCrossingOn = Boolean(lines.record?.lineCrossingDetectionEnabled);

  function setActivityOn(enabled: boolean) {
    const write = activity.writer({ success: "Activity Zones updated", failure: FAILURE });
    // The second argument takes the grid from the stored record, so that the body carries it along
    // with `enabled`.
    write({ enabled }, ({ sensitivities }) => ({ sensitivities }));
  }

  function setIntrusionOn(isOn: boolean) {
    async function send() {
      // The wanted detection goes first. If this write fails, the other detection is left as it
      // was; if the later one fails, both stay on and the command reports the failure.
      await intrusion.send({ intrusionDetectionEnabled: isOn });
      // Asks for the stored record at this moment instead of using the one from the render, which
      // may be out of date. Switching off skips the read, as nothing can be in the way then.
      const isInTheWay = isOn && (await storedLineCrossing(deviceId).read()).lineCrossingDetectionEnabled;
      if (isInTheWay) await lines.send({ lineCrossingDetectionEnabled: false });
    }
    intrusionSwitch.run({ asked: isOn, send, success: "Intrusion zones updated", failure: FAILURE });
  }

  function setLineCrossingOn(isOn: boolean) {
    async function send() {
      await lines.send({ lineCrossingDetectionEnabled: isOn });
      // The mirror image of `setIntrusionOn`: the same order, with the same outcome when a write
      // fails.
      const isInTheWay = isOn && (await storedIntrusionZone(deviceId).read()).intrusionDetectionEnabled;
      if (isInTheWay) await intrusion.send({ intrusionDetectionEnabled: false });
    }
    lineSwitch.run({ asked: isOn, send, success: "Line crossing updated", failure: FAILURE });
  }

  // Each waits for both: side by side they would switch each other off, and a double click would leave neither on.
  const isSwitching = intrusionSwitch.isBusy || lineSwitch.isBusy;

  // While a command runs, its switch shows the latest value asked for, then the record's again.
  // `??` lets a pending false through, where `||` would fall back to the old state.
  return {
    grid: activity.record?.sensitivities ?? [],
    activity: {
      ...useShownEntries(activityEntries(activity.record), activity.read.currentData),
      read: activity.read,
      active: Boolean(activity.record?.enabled),
      setActive: setActivityOn,
    },
    intrusion: {
      ...useShownEntries(intrusionEntries(intrusion.record, isLineCrossingOn), intrusion.read.currentData, isLineCrossingOn),
      read: intrusion.read,
      active: intrusionSwitch.underWay.at(-1) ?? isIntrusionOn,
      setActive: setIntrusionOn,
      disabled: isSwitching,
    },
    lines: {
      ...useShownEntries(lineEntries(lines.record, isIntrusionOn), lines.read.currentData, isIntrusionOn),
      read: lines.read,
      active: lineSwitch.underWay.at(-1) ?? isLineCrossingOn,
      setActive: setLineCrossingOn,
      disabled: isSwitching,
    },
  };
}
