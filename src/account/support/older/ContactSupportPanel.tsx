/*
 * Shows the main contacts in a panel that folds and unfolds at a click on its title. One state
 * value drives the button's aria-expanded, the arrow, the Collapse and the style of the body, so
 * these always agree. The contacts are read from the directory on each render, and without any the
 * panel is absent.
 */
import ExpandLess from "@mui/icons-material/ExpandLess";
import ExpandMore from "@mui/icons-material/ExpandMore";
import Mail from "@mui/icons-material/Mail";
import Phone from "@mui/icons-material/Phone";
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Collapse from "@mui/material/Collapse";
import Link from "@mui/material/Link";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { mailtoAddress } from "~/services/session/addresses";
import { mainContacts, readContacts } from "../contactDirectory";

/**
 * Shared by the Collapse and the style transition, so that the height and the fading contents
 * finish together.
 */
const FOLD_MS = 500;

/**
 * Closing scales the body to "1 0", full width and no height. With the origin at the top it
 * shrinks towards the title instead of its own middle.
 */
const bodyStyle = {
  display: "flex",
  flexWrap: "wrap",
  gap: 3,
  px: 3,
  pb: 3,
  transformOrigin: "top",
  transition: `scale ${FOLD_MS}ms, opacity ${FOLD_MS}ms`,
};
const lineStyle = { display: "flex", alignItems: "center", gap: 1, overflowWrap: "anywhere" };

export function ContactSupportPanel() {
  // Measured once, when the panel mounts: it starts closed at 600 pixels and open at 601. Resizing
  // the window later leaves it as it is.
  const [isOpen, setIsOpen] = useState(() => window.innerWidth > 600);
  const contacts = readContacts(mainContacts);
  // This return has to stay below useState, because React needs the same hooks to run on each
  // render.
  if (contacts.length === 0) return null;

  return (
    <Paper elevation={2}>
      <ButtonBase
        focusRipple
        aria-expanded={isOpen}
        sx={{ justifyContent: "space-between", width: "100%", px: 3, py: 2 }}
        onClick={() => setIsOpen(!isOpen)}
      >
        <Typography variant="h5" component="span">
          Contact Support
        </Typography>
        {isOpen ? <ExpandLess /> : <ExpandMore />}
      </ButtonBase>
      <Collapse in={isOpen} timeout={FOLD_MS}>
        <Box data-testid="contact-info" sx={[bodyStyle, !isOpen && { scale: "1 0", opacity: 0 }]}>
          {contacts.map(({ caption, email, phone }) => (
            <Stack key={caption} sx={{ flex: "1 1 16rem", gap: 1 }}>
              <Typography component="h2" sx={{ fontWeight: 500 }}>
                {caption}
              </Typography>
              {email && (
                <Typography sx={lineStyle}>
                  <Mail fontSize="small" color="action" />
                  <Link href={mailtoAddress(email)} sx={{ fontWeight: "bold" }}>
                    {email}
                  </Link>
                </Typography>
              )}
              {phone && (
                <Typography sx={lineStyle}>
                  <Phone fontSize="small" color="action" />
                  {phone}
                </Typography>
              )}
            </Stack>
          ))}
        </Box>
      </Collapse>
    </Paper>
  );
}
