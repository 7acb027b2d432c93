import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import { type ReactElement, useEffect, useState } from "react";

const PORTS_PER_BANK = 8;

const columns = (minWidth: number) => `repeat(auto-fill, minmax(min(${minWidth}px, 100%), 1fr))`;
const gridStyle = {
  position: "relative",
  display: "grid",
  gap: 1,
  gridTemplateColumns: { xs: columns(150), sm: columns(200), md: columns(250) },
};

/** Cards in banks of eight, as the sockets are on the device. */
export function PortGrid({ cards }: { cards: ReactElement[] }) {
  return (
    <Box sx={gridStyle}>
      {cards.flatMap((card, index) => {
        const key = `PortControls-Divider-${index + 1}`;
        const startsBank = index > 0 && index % PORTS_PER_BANK === 0;
        return startsBank ? [<Divider key={key} sx={{ gridColumn: "1 / -1", my: 1, opacity: 0.5 }} />, card] : [card];
      })}
    </Box>
  );
}

/** The position, from 1, of the one card that a phone shows in full; 0 for none. */
export function useActivePort() {
  const [position, setPosition] = useState(0);
  useEffect(() => {
    const clear = () => setPosition(0);
    window.addEventListener("resize", clear);
    return () => window.removeEventListener("resize", clear);
  }, []);
  return { position, toggle: (tapped: number) => setPosition(tapped === position ? 0 : tapped), clear: () => setPosition(0) };
}
