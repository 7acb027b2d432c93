/*
 * Lays out its children in a responsive grid, one to a row on narrow screens and by the configured
 * spans from the `md` breakpoint up.
 */
import MuiGrid from "@mui/material/Grid";
import { useData } from "../engine/dataHooks";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

type Settings = { itemsPerRow?: number | number[]; spacing?: number; spacingX?: number; spacingY?: number };

function Grid({ scope, path, children = [] }: ZintraElementProps) {
  const { itemsPerRow, spacing = 6, spacingX = spacing, spacingY = spacing } = useData<Settings>(scope).state ?? {};
  // A list gives one span per child, and their sum is the column count: [2, 1] makes three
  // columns, split two to one.
  const columns = Array.isArray(itemsPerRow) ? itemsPerRow.reduce((sum, span) => sum + span, 0) : 12;
  // A single number is itself the span out of 12, so 4 puts three children in a row. With nothing
  // set, the children share one row equally.
  const spanOf = (index: number) => (Array.isArray(itemsPerRow) ? itemsPerRow[index] : (itemsPerRow ?? 12 / children.length));

  return (
    <MuiGrid container data-testid="zintra-grid" columns={{ xs: 12, md: columns }} columnSpacing={spacingX} rowSpacing={spacingY}>
      {children.map((child, index) => {
        const key = `${path || "__root__"}_${index}`;
        return (
          <MuiGrid key={key} size={{ xs: 12, md: spanOf(index) }}>
            {child}
          </MuiGrid>
        );
      })}
    </MuiGrid>
  );
}

export default createZintraComponent({ name: "Grid", component: Grid });
