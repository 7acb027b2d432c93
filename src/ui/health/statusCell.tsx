import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ErrorOutlined from "@mui/icons-material/ErrorOutlineOutlined";
import HighlightOff from "@mui/icons-material/HighlightOff";
import type { ReactElement } from "react";

/** `color` is a path into the theme's palette; `order` 0 is the best state. */
export type StatusCellTuple = readonly [color: string, label: string, order: number, icon: ReactElement];

const steps = [
  ["success.main", CheckCircleOutlined],
  ["warning.light", ErrorOutlined],
  ["error.main", HighlightOff],
] as const;

/** Every three-step status has the same colours and icons; only the words differ. */
export function statusCell(order: 0 | 1 | 2, label: string): StatusCellTuple {
  const [color, Icon] = steps[order];
  const icon = <Icon fontSize="small" sx={{ width: 24, height: 24, color, bgcolor: "background.default", borderRadius: "50%" }} />;
  return [color, label, order, icon];
}
