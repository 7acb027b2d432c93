/*
 * Frames a widget's cards under a title, in a grid whose number of columns follows the available
 * width.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";

/**
 * `columnWidth` lands inside CSS `min()`, which also accepts a bare calculation such as a product.
 */
type Props = { title: string; className: string; columnWidth: string; children: ReactNode };

/** The older frame round as many columns of cards as fit. */
export function CardGroup({ title, className, columnWidth, children }: Props) {
  // At "310px", a frame 1000px wide holds three columns, stretched to fill the row. In one of
  // 250px the 100% limit applies, so the single column does not overflow.
  return (
    <Card background="lighter" className={className}>
      <CardHeader noBorder noMargin>
        <Typography variant="h2">{title}</Typography>
      </CardHeader>
      <Box sx={{ display: "grid", gap: 2, mt: 1, gridTemplateColumns: `repeat(auto-fill, minmax(min(${columnWidth}, 100%), 1fr))` }}>
        {children}
      </Box>
    </Card>
  );
}
