export const AutomationProjectType = { KT: "KT", ORRIN: "ORRIN", OCULIN: "OCULIN" } as const;
export type AutomationProjectType = (typeof AutomationProjectType)[keyof typeof AutomationProjectType];

const AutomationProjectTypeName: Record<string, string | undefined> = { KT: "Keystead", ORRIN: "Orrin", OCULIN: "Oculin" };

/** One spelling for a brand, from a project's type or a device's: a device says "KEYSTEAD" where its project says "KT". */
export function projectTypeOf(type?: string | false): string {
  const text = (type || "").toUpperCase();
  return text === "KEYSTEAD" ? AutomationProjectType.KT : text;
}

export const isOrrin = (type?: string | false) => projectTypeOf(type) === AutomationProjectType.ORRIN;

/** Empty for an absent type. */
export const projectTypeName = (type?: string | false) => AutomationProjectTypeName[projectTypeOf(type)] ?? "";

/** The category of the location whose pages manage such a project. */
export const projectCategory = (type?: string) => (isOrrin(type) ? "entertainment" : "control-automation");

/** The page, below the location's address, on which such a project is set up. */
export function projectSetupPage(type: string | undefined, ktOrrinUpgrades: boolean, categoryId: string = projectCategory(type)): string {
  const category = `categories/${encodeURIComponent(categoryId)}`;
  if (isOrrin(type)) return `${category}/configuration/set_up_project/ORRIN`;
  return ktOrrinUpgrades ? `${category}/configuration/set_up_project/KT` : `${category}/automation-project-settings?projectType=KT`;
}

/** The brand whose projects a category manages; empty for any other category. */
export function categoryBrand(categoryId?: string): string {
  if (categoryId === "entertainment") return "Orrin";
  return categoryId === "control-automation" ? "Keystead" : "";
}
