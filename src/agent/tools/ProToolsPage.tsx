import Stack from "@mui/material/Stack";
import { useEffect, useRef } from "react";
import { useLocation } from "react-router";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { DiagnosticToolsCard } from "../diagnostics/DiagnosticToolsCard";
import { PortsScannedCard } from "../ports-card/PortsScannedCard";
import { ProToolsTakeoverCard } from "../takeover/takeoverCards";
import { TerminalEmulatorCard } from "../terminal/TerminalEmulatorCard";
import { SystemLogsCard } from "./SystemLogsCard";

const SCROLL_DELAY_MS = 100;

/** The cards above grow as their reads answer, so the section is followed until the user takes over. */
function keepInView(section: HTMLElement) {
  const scroll = () => section.scrollIntoView({ behavior: "smooth", block: "start" });
  const growth = new ResizeObserver(scroll);
  const timer = setTimeout(() => {
    scroll();
    growth.observe(section.parentElement ?? section);
  }, SCROLL_DELAY_MS);

  const listening = new AbortController();
  function stop() {
    clearTimeout(timer);
    growth.disconnect();
    listening.abort();
  }
  for (const type of ["wheel", "pointerdown", "keydown"]) window.addEventListener(type, stop, { signal: listening.signal });
  return stop;
}

export function ProToolsPage({ deviceId }: { deviceId: string }) {
  const { data: agent, isError, isFetching, refetch } = useDeviceFacts(deviceId, devicePolling);
  const { search } = useLocation();
  const takeoverSection = useRef<HTMLElement>(null);
  const isLoaded = Boolean(agent);

  useEffect(() => {
    if (!isLoaded || new URLSearchParams(search).get("scrollTo") !== "takeover") return;
    if (takeoverSection.current) return keepInView(takeoverSection.current);
  }, [isLoaded, search]);

  if (!agent) return <WaitOrFailure read={{ error: isError || undefined, isFetching, refetch }} text="The Pro device could not be read." />;
  return (
    <Stack key={deviceId} sx={{ gap: 4, "& > .MuiCard-root": { height: "auto" } }}>
      <DiagnosticToolsCard agent={agent} />
      <TerminalEmulatorCard agent={agent} />
      <PortsScannedCard agent={agent} />
      <SystemLogsCard agent={agent} />
      <section ref={takeoverSection}>
        <ProToolsTakeoverCard agent={agent} />
      </section>
    </Stack>
  );
}
