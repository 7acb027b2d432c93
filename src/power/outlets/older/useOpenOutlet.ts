import { useEffect, useState } from "react";

const NONE = 0;

/** Which outlet's control card floats over the tiles on a phone. Turning the phone closes it. */
export function useOpenOutlet() {
  const [openOutlet, setOpenOutlet] = useState(NONE);

  useEffect(() => {
    const close = () => setOpenOutlet(NONE);
    window.addEventListener("resize", close);
    return () => window.removeEventListener("resize", close);
  }, []);

  return {
    openOutlet,
    toggleOutlet: (outlet: number) => setOpenOutlet(outlet === openOutlet ? NONE : outlet),
    closeOutlet: () => setOpenOutlet(NONE),
  };
}
