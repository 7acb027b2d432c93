/**
 * Turns values into row texts, writing a missing one as 0 or "disabled".
 */
export const withUnit = (value: number | undefined, unit: string) => `${value ?? 0}${unit}`;

export const wholeVolts = (level: number | undefined) => `${Math.floor(level ?? 0)}v`;

export const enabledText = (isEnabled: boolean | undefined) => (isEnabled ? "enabled" : "disabled");
