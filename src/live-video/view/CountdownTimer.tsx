/*
 * Holds the remaining seconds in state and lowers them once a second, so a later change of the
 * prop has no effect unless it is 0.
 */
import Box from "@mui/material/Box";
import { useEffect, useState } from "react";

const badgeStyle = {
  position: "absolute",
  left: "45%",
  bottom: "8%",
  width: "10%",
  py: 1,
  borderRadius: 1,
  textAlign: "center",
  fontVariantNumeric: "tabular-nums",
  bgcolor: "common.white",
  color: "common.black",
  pointerEvents: "none",
};

/** Counts down to 0 and stays there. To start again, mount it anew. */
export function CountdownTimer({ seconds }: { seconds: number }) {
  const [remaining, setRemaining] = useState(seconds);
  // The second condition keeps this update during rendering from repeating forever.
  if (seconds === 0 && remaining !== 0) setRemaining(0);

  const isRunning = remaining > 0;
  // One interval serves the whole count, since isRunning changes only on reaching 0.
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => setRemaining((last) => Math.max(0, last - 1)), 1000);
    return () => clearInterval(timer);
  }, [isRunning]);

  return (
    <Box role="timer" aria-label="Countdown Timer" sx={badgeStyle}>
      {remaining}
    </Box>
  );
}
