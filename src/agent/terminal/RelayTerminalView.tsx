import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useLoadedModule } from "~/ui/routing/useLoadedModule";
import { WAY_OUT } from "~/ui/terminal/terminalScreen";
import { type LineState, openRelaySession } from "./relaySession";

type Props = {
  address: string;
  /** The device page's terminal keeps its default size, and line feeds as they come. */
  isPlain?: boolean;
  onOpen?(): void;
};

const loadEmulator = () => import("~/ui/terminal/openTerminal");

const panel = { boxSizing: "border-box", minHeight: 432, p: "12px", borderRadius: 1, bgcolor: "common.black", overflowX: "auto" };

export function RelayTerminalView({ address, isPlain = false, onOpen }: Props) {
  const box = useRef<HTMLDivElement>(null);
  const [line, setLine] = useState<LineState>();
  const emulator = useLoadedModule(loadEmulator);
  const openTerminal = emulator.status === "loaded" ? emulator.module.openTerminal : undefined;

  const changeLine = useEffectEvent((state: LineState) => {
    setLine(state);
    if (state === "open") onOpen?.();
  });

  useEffect(() => {
    if (!openTerminal || !box.current) return;
    const { screen, fitToBox, stopHearing, dispose } = openTerminal(box.current, { convertEol: !isPlain });
    const closeLine = openRelaySession(address, screen, (state) => {
      if (state !== "open") stopHearing();
      changeLine(state);
    });
    if (!isPlain) {
      fitToBox();
      window.addEventListener("resize", fitToBox);
    }
    box.current.scrollIntoView({ behavior: "smooth", block: "start", inline: "nearest" });
    return () => {
      window.removeEventListener("resize", fitToBox);
      closeLine();
      dispose();
    };
  }, [openTerminal, address, isPlain]);

  if (emulator.status === "loading") return <CircularProgress aria-label="Loading" />;
  if (emulator.status === "failed") return <ReadFailure text="The terminal could not be loaded." onReload={emulator.reload} />;
  return (
    <Stack sx={{ gap: 2, minWidth: 0 }}>
      <Box ref={box} sx={panel} />
      {line === "open" && (
        <Typography variant="caption" sx={{ "@media (pointer: coarse)": { display: "none" } }}>
          {WAY_OUT}
        </Typography>
      )}
      {line === "refused" && <Alert severity="error">The connection could not be opened.</Alert>}
      {line === "dropped" && <Alert severity="warning">The connection was closed.</Alert>}
    </Stack>
  );
}
