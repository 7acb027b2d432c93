/*
 * Translates the icon name stored with a command into a glyph to draw and a label to read, with a
 * fallback for names that are not in the table.
 */
import type { GlyphName } from "~/ui/icons/glyphs";
import { tokenOf } from "~/ui/theme/namedTokens";

/**
 * Has to be a key of the table below. The `Record<string, …>` type would not report a missing one,
 * and the fallback would then fail on reading `glyph`.
 */
export const DEFAULT_ICON = "tv";

/** By the name that a command stores. */
export const commandIcons: Record<string, { glyph: GlyphName; label: string }> = {
  tv: { glyph: "tv", label: "TV" },
  video: { glyph: "video", label: "Video" },
  audio: { glyph: "audio", label: "Audio" },
  speakers: { glyph: "speakers", label: "Speakers" },
  remote: { glyph: "logo-urc", label: "Remote control" },
  wifi: { glyph: "wifi", label: "Wi-Fi" },
  internet: { glyph: "globe", label: "Internet" },
  router: { glyph: "network-router", label: "Router" },
  computer: { glyph: "cm-laptop", label: "Computer" },
  camera: { glyph: "surv-ip-camera", label: "Camera" },
  doorbell: { glyph: "surv-doorbell", label: "Doorbell" },
  light: { glyph: "lighting-lutron-bridge", label: "Light" },
  outlet: { glyph: "power-outlet", label: "Outlet" },
  reset: { glyph: "reset", label: "Restart" },
};

/**
 * "internet" gives "globe", while a missing or unlisted name gives the glyph of "tv".
 */
export const commandGlyph = (icon: string | undefined) => (tokenOf(commandIcons, icon) ?? commandIcons[DEFAULT_ICON]).glyph;
