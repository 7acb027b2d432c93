/*
 * Draws the account counts as four tiles that also work as filter buttons. The chosen filter
 * belongs to the parent: a press reports the new one, and the activeFilter that comes back marks
 * the tile.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Skeleton from "@mui/material/Skeleton";
import Typography from "@mui/material/Typography";
import { healthLooks } from "./AccountHealthIcon";
import { type AccountHealthFilter, type AccountStats, healthOfTile } from "./useKeysteadAccounts";

/**
 * The id is the filter a tile sets, and count is the key of its number in the stats. They differ
 * for unmapped, which is counted as unmappedAccounts.
 */
const tiles = [
  { id: "healthy", label: "HEALTHY ACCOUNTS", count: "healthy" },
  { id: "needUpgrade", label: "NEEDS OS UPGRADE", count: "needUpgrade" },
  { id: "accountIssues", label: "ACCOUNT ISSUES", count: "accountIssues" },
  { id: "unmapped", label: "UNMAPPED ACCOUNTS", count: "unmappedAccounts" },
] as const;

/**
 * The border is equally wide in both states and only its colour changes, so choosing a tile
 * doesn't shift the layout.
 */
const tileStyle = { flexDirection: "column", justifyContent: "space-between", gap: 1, p: 1.5, border: 2, borderRadius: 1 };

type Props = {
  accountStats: AccountStats;
  isLoading: boolean;
  activeFilter?: AccountHealthFilter;
  onFilterChange(filter: AccountHealthFilter): void;
};

export function AccountHealthTiles({ accountStats, isLoading, activeFilter = "all", onFilterChange }: Props) {
  return (
    <Box sx={{ display: "grid", gridTemplateColumns: { xs: "repeat(2, 1fr)", sm: "repeat(4, 1fr)" }, gap: 2, mb: 2 }}>
      {tiles.map(({ id, label, count }) => {
        const { Icon, color } = healthLooks[healthOfTile[id]];
        // Pressing the active tile reports "all", which matches no tile and so leaves none
        // pressed. With "healthy" active, a second press lifts the filter.
        const isActive = id === activeFilter;
        return (
          <ButtonBase
            key={id}
            focusRipple
            aria-pressed={isActive}
            sx={{ ...tileStyle, borderColor: isActive ? `${color}.main` : "divider", "&:hover": { bgcolor: "action.hover" } }}
            onClick={() => onFilterChange(isActive ? "all" : id)}
          >
            <Typography variant="caption" color="textSecondary">
              {label}
            </Typography>
            <Typography component="span" variant="h2" sx={{ display: "flex", alignItems: "center", gap: 1 }}>
              <Icon color={color} />
              {isLoading ? <Skeleton width="1ch" /> : accountStats[count]}
            </Typography>
          </ButtonBase>
        );
      })}
    </Box>
  );
}
