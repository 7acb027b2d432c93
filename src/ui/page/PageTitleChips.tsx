/*
 * Draws the small marks behind a title: a chip for `pro`, one for each listed plan but a single
 * excluded name, and a check mark for `verified`.
 */
import VerifiedIcon from "@mui/icons-material/Verified";
import Chip from "@mui/material/Chip";
import Stack from "@mui/material/Stack";
import type { SxProps, Theme } from "@mui/material/styles";
import { sxList } from "../theme/sxList";

/**
 * The date isn't shown. It goes into the React key, so that two plans of the same name with
 * different dates stay apart.
 */
export type SubscriptionPlanChip = { name: string; expirationDate?: string | null };

export type PageTitleChipsProps = { plans?: readonly SubscriptionPlanChip[]; pro?: boolean; verified?: boolean; sx?: SxProps<Theme> };

// Doubled, to outweigh the theme's colour for plain chips.
const planChip = ({ palette }: Theme) => ({ "&&": { backgroundColor: palette.grey[palette.mode === "dark" ? 600 : 200] } });

export function PageTitleChips({ plans = [], pro, verified, sx }: PageTitleChipsProps) {
  // With nothing to show, the wrapper is empty and hides itself; otherwise it would still take up
  // a gap in the title's row. The excluded plan is matched by its exact name.
  return (
    <Stack data-testid="ChipWrapper" direction="row" sx={[{ alignItems: "center", gap: 1, "&:empty": { display: "none" } }, ...sxList(sx)]}>
      {pro && <Chip data-testid="ProChip" label="Pro" size="small" color="success" />}
      {plans
        .filter((plan) => plan.name !== "Orrin Connect")
        .map(({ name, expirationDate }) => (
          <Chip key={`${name}-${expirationDate}`} data-testid="subscription-plan-chip" label={name} size="small" sx={planChip} />
        ))}
      {verified && <VerifiedIcon titleAccess="Verified" color="success" sx={{ fontSize: 22 }} />}
    </Stack>
  );
}
