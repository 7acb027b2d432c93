/*
 * Shows the bezel switch and, while it is on, the four sizes of a display. The stored sizes come
 * in as a query result and serve as defaults; what the user enters lives in the surrounding form
 * under bezel.enabled and bezel.moninfo, so the card needs a form context around it. It writes
 * nothing itself. Through onSwitch it tells its parent that the switch was touched, which a
 * default value alone would not reveal.
 */
import Box from "@mui/material/Box";
import Collapse from "@mui/material/Collapse";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { UseQueryResult } from "@tanstack/react-query";
import { useEffect } from "react";
import { useWatch } from "react-hook-form";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { FormField } from "~/ui/form/FormField";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { SwitchCard } from "~/ui/setting-rows/SwitchCard";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { sizes } from "~/ui/theme/ThemeTokens";
import type { Moninfo } from "../endpoints/castlineEndpoint";

export function BezelCorrectionCard({ stored, onSwitch }: { stored: UseQueryResult<Moninfo>; onSwitch(): void }) {
  const { data: moninfo, isLoading, isError } = stored;
  const { enqueueErrorSnackbar } = useSnackbar();
  // The stored record has no switch of its own: one size other than zero counts as on, while four
  // zeros or an unread record count as off.
  const wasOn = Boolean(moninfo?.some(Boolean));
  // The watched value is undefined until the form knows the field, so the stored state stands in.
  // The ?? lets a false from the user stand, where || would turn the switch back on.
  const isOn: boolean = useWatch({ name: "bezel.enabled" }) ?? wasOn;

  // Run as an effect, so that a failed read is reported when it fails and not again with every
  // render.
  useEffect(() => {
    if (isError) enqueueErrorSnackbar("Failed to fetch bezel data, please try again");
  }, [isError, enqueueErrorSnackbar]);

  // The fields take their default values when they are first mounted, so they must wait for the
  // first read to end.
  if (isLoading) return <LegacyProgress variant="horizontal" />;
  return (
    <ConfigureCard title="Bezel Correction" noPadding>
      <SwitchCard
        name="bezel.enabled"
        title="Enable Bezel Correction"
        description="Adjust the placement of video wall signals to accommodate for TV Bezels"
        defaultChecked={wasOn}
        onChange={onSwitch}
      >
        <Collapse in={isOn}>
          <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 4, p: sizes.normal }}>
            <BezelDrawing />
            <BezelDimensionsPanel title="TV Outer Dimensions" moninfo={moninfo} widthAt={1} heightAt={3} />
            <BezelDimensionsPanel title="TV Screen Dimensions" moninfo={moninfo} widthAt={0} heightAt={2} />
          </Stack>
        </Collapse>
      </SwitchCard>
    </ConfigureCard>
  );
}

/**
 * Both positions are indexes into moninfo, which holds screen width, outer width, screen height
 * and outer height, in that order.
 */
type PanelProps = { title: string; moninfo?: Moninfo; widthAt: number; heightAt: number };

function BezelDimensionsPanel({ title, moninfo, widthAt, heightAt }: PanelProps) {
  // The index is part of the field name, so the two panels fill one array between them: the outer
  // panel gives entries 1 and 3, the screen panel 0 and 2.
  const field = (label: string, index: number) => (
    <FormField
      type="number"
      name={`bezel.moninfo[${index}]`}
      label={label}
      defaultValue={moninfo?.[index]}
      validation={{ valueAsNumber: true }}
    />
  );
  return (
    <Box role="group" aria-label={title} sx={{ flex: "1 1 260px" }}>
      <Typography variant="subtitle1" component="h3" sx={{ mb: 2 }}>
        {title}
      </Typography>
      <Stack direction="row" sx={{ gap: 2 }}>
        {field("WIDTH (mm)", widthAt)}
        {field("HEIGHT (mm)", heightAt)}
      </Stack>
    </Box>
  );
}

/**
 * The even-odd rule cuts the inner rectangle of 196 by 106 out of the outer one of 220 by 130,
 * which leaves a frame 12 wide on each side.
 */
function BezelDrawing() {
  return (
    <Box
      component="svg"
      role="img"
      aria-label="The outer dimensions include the frame of the TV; the screen dimensions are those of the picture alone."
      viewBox="0 0 260 170"
      sx={{ width: 260, maxWidth: "100%", fill: "currentColor", fontSize: 12 }}
    >
      <path d="M30 30h220v130H30zm12 12v106h196V42z" fillRule="evenodd" opacity={0.4} />
      <g fill="none" stroke="currentColor">
        <path d="M30 20h220M30 15v10M250 15v10M20 30v130M15 30h10M15 160h10" />
        <path d="M42 110h196M195 42v106" strokeDasharray="4 3" />
      </g>
      <text x={140} y={13} textAnchor="middle">
        Outer
      </text>
      <text x={118} y={102} textAnchor="middle">
        Screen
      </text>
    </Box>
  );
}
