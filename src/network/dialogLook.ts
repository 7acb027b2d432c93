/*
 * Gives a dialog's paper a small margin and full width on phones.
 */
import { mediaQueries } from "~/ui/theme/ThemeTokens";

export const paperProps = { sx: { [mediaQueries.forPhoneOnly]: { m: 2, width: "100%" } } };
