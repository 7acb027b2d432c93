import { mediaQueries } from "~/ui/theme/ThemeTokens";

export const paperProps = { sx: { [mediaQueries.forPhoneOnly]: { m: 2, width: "100%" } } };

/** Lets the content scroll between the title and the buttons. */
export const formStyle = { display: "flex", flexDirection: "column", minHeight: 0 } as const;
