/**
 * Names the kinds of system that can be handed over and titles each one.
 */
export type SystemHandoffType = "keystead" | "orrin" | "surveillance" | "system";

export const handoffTitles: Record<SystemHandoffType, string> = {
  keystead: "Keystead System Handoff",
  orrin: "Orrin System Handoff",
  surveillance: "Surveillance System Handoff",
  system: "System Handoff",
};
