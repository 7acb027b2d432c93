/*
 * Shows a label and, below it, a signal strength as icon and coloured text. The `value` at the
 * scope is looked up in a fixed table that holds everything drawn for it.
 */
import NoBarsIcon from "@mui/icons-material/SignalWifi0Bar";
import OneBarIcon from "@mui/icons-material/SignalWifi1Bar";
import TwoBarsIcon from "@mui/icons-material/SignalWifi2Bar";
import ThreeBarsIcon from "@mui/icons-material/SignalWifi3Bar";
import FourBarsIcon from "@mui/icons-material/SignalWifi4Bar";
import Typography from "@mui/material/Typography";
import { useData } from "../../engine/dataHooks";
import { createZintraComponent, type ZintraElementProps } from "../../engine/ZintraComponentRecord";

/**
 * `value` is the key that the data must carry, and the rest is display: "veryweak" gives the
 * one-bar icon and "Very Weak" in the warning colour.
 */
const STRENGTHS = [
  { value: "none", Icon: NoBarsIcon, text: "No Signal", color: "ink.error" },
  { value: "veryweak", Icon: OneBarIcon, text: "Very Weak", color: "ink.warning" },
  { value: "weak", Icon: TwoBarsIcon, text: "Weak", color: "ink.warning" },
  { value: "fair", Icon: ThreeBarsIcon, text: "Fair", color: "ink.success" },
  { value: "strong", Icon: FourBarsIcon, text: "Strong", color: "ink.success" },
];

function Signal({ scope }: ZintraElementProps) {
  const { state } = useData<{ label?: string; value?: string }>(scope);
  // The comparison is exact. A missing or unknown value, "Strong" with a capital for instance,
  // finds no row and leaves just the label.
  const strength = STRENGTHS.find(({ value }) => value === state?.value);
  return (
    <div>
      <Typography variant="caption">{state?.label}</Typography>
      {strength && (
        <Typography sx={{ display: "flex", alignItems: "center", gap: 1, color: strength.color }}>
          <strength.Icon fontSize="small" />
          {strength.text}
        </Typography>
      )}
    </div>
  );
}

export default createZintraComponent({ name: "Signal", component: Signal });
