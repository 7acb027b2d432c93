/*
 * Draws a switch that stores the user's choice for the newer screens, with a label and an optional
 * link to a page about them. The switch appears only when the split treatment offers it. Choosing
 * writes to local storage and then reloads the page, while the link leaves the choice alone and
 * hands its address to openExternal.
 */
import OpenInNewIcon from "@mui/icons-material/OpenInNew";
import Box from "@mui/material/Box";
import Link from "@mui/material/Link";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import type { MouseEvent } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { WHATS_NEW_KEY } from "~/services/flags/flagOverrides";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { whatsNewToggleLink } from "~/services/flags/whatsNewToggleLink";
import { reloadPage } from "~/services/page";
import { openExternal } from "~/services/phone/openExternal";
import { useLocalStorage } from "~/services/storage/useStorage";

type Props = { id?: string; onLinkClick?: (event: MouseEvent) => void; showBlurb?: boolean };

const LEARN_MORE = "Learn more about the new features";

function WhatsNewToggleLabel({ id, onLinkClick, showBlurb }: Props) {
  const address = whatsNewToggleLink();

  // The browser must not follow the href itself, since openExternal does the opening, and the
  // click must not reach handlers further out. The caller's onLinkClick runs first and receives an
  // event whose default is already prevented.
  function openPage(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
    onLinkClick?.(event);
    if (address) openExternal(address);
  }

  return (
    <Box sx={{ display: "flex", ...(showBlurb ? { flexDirection: "column" } : { alignItems: "center", gap: 0.5 }) }}>
      <Typography component="label" htmlFor={id} variant="body2" noWrap sx={{ cursor: "pointer" }}>
        What's New
      </Typography>
      {address && showBlurb && (
        <Link id="betaToggle-link-menu" href={address} onClick={openPage} variant="caption">
          {LEARN_MORE}
        </Link>
      )}
      {address && !showBlurb && (
        <Link id="betaToggle-link-bar" href={address} onClick={openPage} aria-label={LEARN_MORE} sx={{ display: "flex", p: 0.75 }}>
          <OpenInNewIcon sx={{ fontSize: 16 }} />
        </Link>
      )}
    </Box>
  );
}

/** The user's own switch for the newer screens. */
export function WhatsNewToggle({ id = "betaToggle", ...label }: Props) {
  const [isOffered] = useSplitTreatment(FeatureFlag.betaFeaturesToggle);
  const [isOn, setIsOn] = useLocalStorage(WHATS_NEW_KEY, false);
  // This return stands below both hooks because React needs them called in the same order on every
  // render.
  if (!isOffered) return null;

  // The choice is stored before the reload, so the page that starts next already reads the new
  // value.
  function choose(isChosen: boolean) {
    setIsOn(isChosen);
    reloadPage();
  }

  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1 }}>
      <Switch id={id} name="betaToggle" size="small" checked={isOn === true} onChange={(_, isChosen) => choose(isChosen)} />
      <WhatsNewToggleLabel id={id} {...label} />
    </Box>
  );
}
