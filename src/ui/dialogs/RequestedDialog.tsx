import Box from "@mui/material/Box";
import { keyframes } from "@mui/material/styles";
import { type ComponentType, useEffect } from "react";
import { useLoadedModule } from "~/ui/routing/useLoadedModule";
import { DialogLoadingOverlay } from "./DialogLoadingOverlay";
import type { DialogProps } from "./DialogRecord";

type DialogSet = "newer" | "async" | "older";

// The providers are part of the first load; what they draw is not.
const loaders: Record<DialogSet, () => Promise<ComponentType<DialogProps>>> = {
  newer: async () => (await import("./newer/NewerDialog")).NewerDialog,
  async: async () => (await import("./newer/NewerDialog")).AsyncDialog,
  older: async () => (await import("../older/dialogs/LegacyDialog")).LegacyDialog,
};

// Most loads end within a frame or two, and a spinner would only flash.
const hidden = keyframes`from, to { opacity: 0 }`;

export function RequestedDialog({ set, dialog }: DialogProps & { set: DialogSet }) {
  const loading = useLoadedModule(loaders[set]);
  const { close, isOpen } = dialog;

  // The caller is waiting for an answer that nobody can give now.
  useEffect(() => {
    if (loading.status === "failed" && isOpen) close(true);
  }, [loading.status, isOpen, close]);

  if (loading.status === "loaded") return <loading.module dialog={dialog} />;
  if (!isOpen) return null;
  return (
    <Box sx={{ position: "fixed", inset: 0, zIndex: "modal", animation: `${hidden} 200ms` }}>
      <DialogLoadingOverlay />
    </Box>
  );
}
