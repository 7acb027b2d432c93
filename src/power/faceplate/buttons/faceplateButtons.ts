import { isSameData } from "~/services/isSameData";
import { deviceNameRegex } from "~/ui/validators/patterns";
import { type OutletMethod, outletModeNote, outletName } from "../../outlets/outlet";

export const MAX_CUSTOM_ACTIONS = 3;

export const buttonActionOptions = [
  { displayName: "No Action", requestValue: "none" },
  { displayName: "Turn All Outlets On", requestValue: "on" },
  { displayName: "Turn All Outlets Off", requestValue: "off" },
  { displayName: "Reset All Outlets", requestValue: "reset" },
  { displayName: "Custom", requestValue: "custom" },
];

export type ButtonOutlet = { outletId?: string; number: number; name?: string; powerOnDelay?: number; outletMethod?: OutletMethod };

export type CustomAction<Outlet = ButtonOutlet> = { outletAction: string; outlets: Outlet[] };

export type FaceplateButton<Outlet = ButtonOutlet> = {
  name: string;
  /** What is printed on the faceplate. */
  defaultName: string;
  /** Identifies it to the trigger. */
  button?: string;
  actionType: string;
  /** `groupId` is the device id of the outlet's unit. */
  allOutlets: (ButtonOutlet & { groupId: string })[];
  outletsPerAction: CustomAction<Outlet>[];
};

export type FaceplateButtonConfig<Outlet = ButtonOutlet> = {
  buttons: FaceplateButton<Outlet>[];
  metadata: { buttonsConnected: { buttonName: string }[]; customActions: { value: string; label: string }[] };
  attachedDevices: { deviceId: string; deviceName: string }[];
  trigger: "true" | "false";
  integrated: "true" | "false";
};

export type ChosenOutlet = ButtonOutlet & { id: string; label: string };
export type FormButton = FaceplateButton<ChosenOutlet>;
export type ButtonFormValues = FaceplateButtonConfig<ChosenOutlet>;

export const emptyCustomAction = (): CustomAction<ChosenOutlet> => ({ outletAction: "", outlets: [] });

function prepareButton(button: FaceplateButton): FormButton {
  const rows = button.outletsPerAction.map((row) => ({
    ...row,
    outlets: row.outlets.map((outlet) => ({ ...outlet, id: outlet.outletId ?? "", label: outletName(outlet) })),
  }));
  return { ...button, outletsPerAction: rows.length ? rows : [emptyCustomAction()] };
}

/** The connected buttons in their order on the faceplate, each with at least one row for a custom action. */
export function prepareButtons(record: FaceplateButtonConfig): ButtonFormValues {
  const connected = record.metadata.buttonsConnected.flatMap(
    ({ buttonName }) => record.buttons.find(({ defaultName }) => defaultName && defaultName === buttonName) ?? [],
  );
  return { ...record, buttons: connected.map(prepareButton) };
}

/** All of the faceplate's buttons, connected or not. Only what was edited changes, and rows go only with their button's action. */
export function withEdits(fresh: FaceplateButton[], loaded: FormButton[], entered: FormButton[]): FaceplateButton[] {
  return fresh.map((button) => {
    const index = loaded.findIndex(({ defaultName }) => defaultName === button.defaultName);
    const edited = entered[index];
    if (!edited || isSameData(edited, loaded[index])) return button;
    if (edited.actionType === "custom") return edited;
    return { ...edited, outletsPerAction: edited.actionType === loaded[index].actionType ? button.outletsPerAction : [] };
  });
}

/** An outlet can't be given two different actions by one button. */
export function outletChoices({ allOutlets, outletsPerAction }: FormButton, row: CustomAction<ChosenOutlet>) {
  const heldElsewhere = outletsPerAction.filter(({ outletAction }) => outletAction !== row.outletAction).flatMap(({ outlets }) => outlets);
  return allOutlets.map((outlet) => {
    const id = `${outlet.groupId}Outlet${outlet.number}`;
    return {
      ...outlet,
      id,
      value: outlet.outletId,
      label: outletName(outlet),
      secondaryText: outletModeNote(outlet.outletMethod),
      disabled: outlet.outletMethod === "DISABLED" || heldElsewhere.some((held) => held.id === id),
    };
  });
}

/** An outlet of the row that an earlier row gives another action. A row's action may have been changed after its outlets were chosen. */
export function doubledOutlet({ outletsPerAction }: Pick<FormButton, "outletsPerAction">, index: number) {
  const row = outletsPerAction[index];
  const others = outletsPerAction.slice(0, index).filter(({ outletAction }) => outletAction !== row?.outletAction);
  return row?.outlets?.find(({ id }) => others.some(({ outlets }) => outlets?.some((held) => held.id === id)));
}

/** The first outlet of the row whose mode does not allow the row's action. */
export const conflictingOutlet = ({ outletAction, outlets }: CustomAction<ChosenOutlet>) =>
  outletAction === "reset" ? undefined : outlets.find(({ outletMethod }) => outletMethod === "RESET_ONLY");

/** A name that is `stored` already may stay. */
export function buttonNameError(name: string, stored: string) {
  if (name === stored) return undefined;
  if (!name) return "Name cannot be empty";
  if (name.length > 31) return "Name cannot be longer than 31 characters";
  return deviceNameRegex.test(name) ? undefined : "Some characters are not allowed";
}

/** What is still as it was loaded bars no save. */
export function isButtonComplete(button: FormButton, loaded: FormButton) {
  const { name, actionType, outletsPerAction } = button;
  const hasWholeRows = outletsPerAction.every(
    ({ outletAction, outlets }, index) => outletAction && outlets?.length && !doubledOutlet({ outletsPerAction }, index),
  );
  return isSameData(button, loaded) || (!buttonNameError(name, loaded.name) && (actionType !== "custom" || hasWholeRows));
}
