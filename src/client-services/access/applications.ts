import type { EndUserApplications } from "~/services/slices/endUsers.slice";

/** What a person can be given at a location: the automation system of either brand, the end-user app, the camera app. */
export type ProjectApplication = "kt" | "orrin" | "connect" | "oculinview";

export type ChosenApplications = Record<ProjectApplication, boolean>;
export type SelectedApps = Pick<ChosenApplications, "connect" | "oculinview">;

export const applicationLabels: Record<ProjectApplication, string> = {
  kt: "Keystead",
  orrin: "Orrin",
  connect: "Velmora Connect",
  oculinview: "Oculin View",
};

/** In the order of the forms. */
export const projectApplications = Object.keys(applicationLabels) as ProjectApplication[];

/** The keys of a text such as "Velmora Connect + Oculin View". An unknown part stays as it is. */
export function keysOfProjectType(projectType: string): string[] {
  const parts = projectType.split(" + ").map((part) => part.trim());
  return parts.map((part) => projectApplications.find((key) => applicationLabels[key] === part) ?? part);
}

export const chosenApplications = (keys: string[]): ChosenApplications => ({
  kt: keys.includes("kt"),
  orrin: keys.includes("orrin"),
  connect: keys.includes("connect"),
  oculinview: keys.includes("oculinview"),
});

export const includesAutomation = (keys: string[]) => keys.includes("kt") || keys.includes("orrin");

export type SystemTypes = Partial<Record<"hasVelmoraConnect" | "hasOculinView" | "hasKeystead" | "hasOrrin", boolean>>;

export function keysOfSystemTypes({ hasVelmoraConnect, hasOculinView, hasKeystead, hasOrrin }: SystemTypes): ProjectApplication[] {
  const keys = [hasVelmoraConnect && "connect", hasOculinView && "oculinview", hasKeystead && "kt", hasOrrin && "orrin"] as const;
  return keys.flatMap((key) => key || []);
}

/** Viewed by system type a row belongs to one group, so it gets one label; in any other view it gets all of its own. */
export function formatSystemType(types: SystemTypes, viewKey?: string): string {
  const keys = keysOfSystemTypes(types);
  if (viewKey !== "systemType") return keys.map((key) => applicationLabels[key]).join(", ");
  const leading = (["kt", "orrin", "oculinview"] as const).find((key) => keys.includes(key));
  return applicationLabels[leading ?? "connect"];
}

/** The camera app never goes without the end-user app. */
export function withApp(apps: SelectedApps, app: keyof SelectedApps, isOn: boolean): SelectedApps {
  if (app === "oculinview") return { connect: apps.connect || isOn, oculinview: isOn };
  return { connect: isOn, oculinview: apps.oculinview && isOn };
}

export const applicationsOf = ({ oculinview }: SelectedApps): EndUserApplications => (oculinview ? "connect+oculin" : "connect");
