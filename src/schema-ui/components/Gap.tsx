/*
 * Puts margins around its children, in steps of the theme's spacing.
 */
import Box from "@mui/material/Box";
import { useData } from "../engine/dataHooks";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

type Margins = Partial<Record<"l" | "r" | "t" | "b" | "all", number>>;

function Gap({ scope, children }: ZintraElementProps) {
  // A side that is not given takes `all`, and `all` defaults to 0: `{ all: 2, t: 4 }` gives 4 on
  // top and 2 elsewhere.
  const { all = 0, l = all, r = all, t = all, b = all } = useData<Margins>(scope).state ?? {};
  return <Box sx={{ ml: Number(l), mr: Number(r), mt: Number(t), mb: Number(b) }}>{children}</Box>;
}

export default createZintraComponent({ name: "Gap", component: Gap });
