/*
 * Keeps a faceplate's buttons, answers with them and the outlets they drive, saves new assignments
 * and carries out a press. Stored buttons hold outlet ids only; names and settings are looked up
 * on each read. The handlers all start from findFaceplate, which gathers the attached units, their
 * outlets and an error text per unit. The ids made by outletIdOf tie stored rows to live outlets,
 * so reading, saving and pressing must build them alike.
 */
import type { FaceplateButton } from "~/power/faceplate/buttons/faceplateButtons";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { isConnected, reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { attachedUnits } from "./faceplate.routes";
import { canReset, canSwitch, type Outlet, outletsOf, resetOutlet, switchTo } from "./outlets";

/**
 * These values are also the list that a save checks its rows against, and carryOut must have a
 * branch for each of them.
 */
const CUSTOM_ACTIONS = [
  { value: "on", label: "Turn On" },
  { value: "off", label: "Turn Off" },
  { value: "reset", label: "Reset" },
];

type StoredButton = { defaultName: string; name: string; actionType: string; rows: { outletAction: string; outletIds: string[] }[] };

/**
 * The unit's id keeps equal numbers on two units apart: outlet 3 of unit "abc" becomes
 * "abcOutlet3".
 */
const outletIdOf = (unit: Device, { config }: Outlet) => `${unit.deviceId}Outlet${config.number}`;

export const faceplateButtonsOf = stateById((deviceId, world): StoredButton[] => {
  const faceplate = world.devices.get(deviceId);
  const [first] = faceplate ? attachedUnits(world, faceplate) : [];
  // Without an attached unit this list is empty, so the map below never runs and `first` is not
  // read while undefined.
  const network = first ? outletsOf(world, first.deviceId).slice(0, 2) : [];
  const rows = [{ outletAction: "reset", outletIds: network.map((outlet) => outletIdOf(first, outlet)) }];
  return [
    { defaultName: "B1", name: "Restart network", actionType: "custom", rows },
    { defaultName: "B2", name: "All on", actionType: "on", rows: [] },
    { defaultName: "B3", name: "Spare", actionType: "none", rows: [] },
  ];
});

/** A unit that is away or being updated takes no orders. */
const errorOf = (unit: Device) => (isConnected(unit) && unit.firmwareUpdateStatus !== "IN-PROGRESS" ? "" : "The device did not answer.");

/**
 * An action that the outlet's state or mode forbids is passed over silently. "none" and undefined
 * match no branch, so they leave the outlet as it is.
 */
function carryOut(world: World, outlet: Outlet, action: string | undefined) {
  if (action === "reset" && canReset(outlet)) resetOutlet(world, outlet);
  if ((action === "on" || action === "off") && canSwitch(outlet)) switchTo(outlet, action === "on");
}

export default function faceplateButtonRoutes(routes: Routes, world: World) {
  function findFaceplate(call: Call, deviceId: unknown) {
    const faceplate = reachableDevice(call, world, deviceId);
    if (!faceplate.isFaceplate) throw new Refusal(404, "The faceplate could not be found.");
    const units = attachedUnits(world, faceplate);
    const allOutlets = units.flatMap((unit) =>
      outletsOf(world, unit.deviceId).map((outlet) => {
        const { number, name, powerOnDelay, outletMethod } = outlet.config;
        return { outletId: outletIdOf(unit, outlet), number, name, powerOnDelay, outletMethod, groupId: unit.deviceId };
      }),
    );
    // A unit that cannot take orders is reported here by name instead of failing the whole
    // request.
    const devicesResponse = units.map((unit) => ({ deviceName: unit.name, error: errorOf(unit) }));
    return { faceplate, units, allOutlets, devicesResponse, buttons: faceplateButtonsOf(world, faceplate.deviceId) };
  }

  routes.get("/v1/voltaro/faceplatebuttons", (call) => {
    const { faceplate, units, allOutlets, buttons } = findFaceplate(call, call.req.query("deviceId"));
    // The stored rows are replaced by full outlet objects. An id whose unit is no longer attached
    // matches nothing and drops out of the answer.
    const answered = buttons.map(({ rows, ...button }) => ({
      ...button,
      button: button.defaultName.toLowerCase(),
      allOutlets,
      outletsPerAction: rows.map(({ outletAction, outletIds }) => ({
        outletAction,
        outlets: allOutlets.filter(({ outletId }) => outletIds.includes(outletId)),
      })),
    }));
    return ok(call, {
      // Only the metadata gives their order.
      buttons: answered.reverse(),
      metadata: { buttonsConnected: buttons.map(({ defaultName }) => ({ buttonName: defaultName })), customActions: CUSTOM_ACTIONS },
      attachedDevices: units.map(({ deviceId, name }) => ({ deviceId, deviceName: name })),
      trigger: String(Boolean(faceplate.isTrigger)),
      integrated: String(Boolean(faceplate.isIntegrated)),
    });
  });

  routes.put("/v1/voltaro/faceplatebuttons", async (call) => {
    const body = await call.req.json<{ deviceId: string; buttons: FaceplateButton[] }>();
    const { allOutlets, buttons, devicesResponse } = findFaceplate(call, body.deviceId);
    // The loop runs over the stored buttons, so a request must contain each of them, and unknown
    // ones are ignored. A refusal is thrown before the splice below, which leaves the old
    // assignments whole.
    const updated = buttons.map(({ defaultName }): StoredButton => {
      const sent = body.buttons?.find((button) => button.defaultName === defaultName);
      if (!sent?.name || !sent.actionType) throw new Refusal(400, `Button ${defaultName} is incomplete.`);
      const rows = sent.outletsPerAction.map(({ outletAction, outlets }) => ({
        outletAction,
        outletIds: outlets.map(({ outletId = "" }) => outletId),
      }));
      // Each row needs a known action and at least one outlet, all of them on units attached now.
      // With no rows at all, every() is true and the next check decides.
      const isRunnable = rows.every(
        ({ outletAction, outletIds }) =>
          CUSTOM_ACTIONS.some(({ value }) => value === outletAction) &&
          outletIds.length > 0 &&
          outletIds.every((id) => allOutlets.some(({ outletId }) => outletId === id)),
      );
      // Rows and the custom type go together: "on" with one row gives true !== false and is
      // refused, as is "custom" with none.
      if (!isRunnable || rows.length > 0 !== (sent.actionType === "custom"))
        throw new Refusal(400, `The actions of ${defaultName} cannot be run.`);
      return { defaultName, name: sent.name, actionType: sent.actionType, rows };
    });
    // The array is refilled in place because the world's state holds this very array; assigning a
    // new one to the variable would save nothing.
    buttons.splice(0, buttons.length, ...updated);
    return ok(call, { devicesResponse });
  });

  routes.post("/v1/voltaro/faceplatetrigger", async (call) => {
    const body = await call.req.json();
    const { units, buttons, devicesResponse } = findFaceplate(call, body.deviceId);
    // The button is sent in lower case, "b1" for "B1", which is the form the read gives in its
    // `button` field.
    const pressed = buttons.find(({ defaultName }) => defaultName.toLowerCase() === body.button);
    if (!pressed || body.version !== "1") throw new Refusal(400, "The button could not be found.");
    // Units with an error are skipped while the others still obey. The answer names both kinds.
    for (const unit of units.filter((one) => !errorOf(one))) {
      for (const outlet of outletsOf(world, unit.deviceId)) {
        // For a custom button, an outlet listed in two rows follows the first one, and an outlet
        // in no row is left alone. Any other type applies to all outlets of the unit.
        const row = pressed.rows.find(({ outletIds }) => outletIds.includes(outletIdOf(unit, outlet)));
        carryOut(world, outlet, pressed.actionType === "custom" ? row?.outletAction : pressed.actionType);
      }
    }
    return ok(call, { devicesResponse });
  });
}
