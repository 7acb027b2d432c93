/*
 * Gives each status its label, icon and colour, so that the navigation and the sign-in pages show
 * the same thing.
 */
import CancelOutlinedIcon from "@mui/icons-material/CancelOutlined";
import CheckCircleOutlinedIcon from "@mui/icons-material/CheckCircleOutlined";
import WarningAmberIcon from "@mui/icons-material/WarningAmber";
import type SvgIcon from "@mui/material/SvgIcon";
import type { ServiceStatus } from "./ServiceStatus";

/**
 * `level` is passed on as a Material UI colour, so it has to be a name from the palette.
 */
export type StatusDisplay = { level: "success" | "warning" | "error"; label: string; IconComponent: typeof SvgIcon };

/**
 * The keys are the values of `ServiceStatus`, and the `Record` type makes a new status without an
 * entry here a type error.
 */
export const serviceStatusDisplay: Record<ServiceStatus, StatusDisplay> = {
  operational: { level: "success", label: "Operational", IconComponent: CheckCircleOutlinedIcon },
  partial: { level: "warning", label: "Partial Outage", IconComponent: WarningAmberIcon },
  major: { level: "error", label: "Major Outage", IconComponent: CancelOutlinedIcon },
  degraded: { level: "warning", label: "Degraded", IconComponent: WarningAmberIcon },
  maintenance: { level: "warning", label: "Maintenance", IconComponent: WarningAmberIcon },
};
