import { flexColumnGrow } from "../theme/ThemeTokens";

export const formStyles = {
  /** A form body that fills its parent. */
  wrapper: { ...flexColumnGrow, width: "100%", height: "100%", alignItems: "stretch" },
} as const;
