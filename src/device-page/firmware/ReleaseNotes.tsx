/*
 * Draws the version, date, size and notes of a release, leaving out each heading whose text is
 * empty. The notes are HTML from the service: they pass through the sanitiser, and clicks on their
 * links are caught by the box around them.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { MouseEvent } from "react";
import { useNavigate } from "react-router";
import type { DevicePlace } from "~/services/session/addresses";
import { SanitizedHtml } from "~/ui/html/SanitizedHtml";
import type { FirmwareRelease } from "./firmwareDetails";
import { formatReleaseNotes } from "./formatReleaseNotes";

export function ReleaseNotes({ release, place }: { release?: FirmwareRelease | null; place: DevicePlace }) {
  const { version, date, size, html } = formatReleaseNotes(release, place);
  return (
    <div>
      {version && <Typography variant="h3">Version {version}</Typography>}
      {date && <Typography color="textSecondary">Release Date: {date}</Typography>}
      {size && <Typography color="textSecondary">Size: {size}</Typography>}
      <Typography variant="h4" sx={{ mb: 1, "* + &": { mt: 3 } }}>
        Information:
      </Typography>
      <ReleaseNotesText html={html} />
    </div>
  );
}

/** The notes, sanitised. Unlike other texts from the service they may link to screens of this application. */
export function ReleaseNotesText({ html }: { html: string }) {
  const navigate = useNavigate();

  // The links inside the HTML are not React elements, so one handler on the box receives their
  // clicks as they bubble up. closest finds the link even if a bold word in it was hit. The
  // attribute is read as written, since the href property would give a full address:
  // "#/customers/a" leads to "/customers/a", while "#top" and outside addresses are left to the
  // browser.
  function followOwnLink({ target }: MouseEvent) {
    const href = target instanceof Element && target.closest("a")?.getAttribute("href");
    if (href && /^#\/\w/.test(href)) navigate(href.slice(1));
  }

  return (
    <Box onClick={followOwnLink}>
      <SanitizedHtml html={html} sx={{ "& :is(h1, h2, h3, h4)": { mt: 3, mb: 1, fontSize: "1rem" } }} />
    </Box>
  );
}
