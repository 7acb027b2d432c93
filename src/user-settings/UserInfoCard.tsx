/*
 * Draws the signed-in user as an outlined card: a heading with avatar, name and company, then a
 * description list of account, email and phone. The personal details come in as props, the company
 * from its context. A missing value leaves its label standing with "-" beside it, so the card
 * keeps its shape. The email has a copy button next to it as well as being a link.
 */
import CheckIcon from "@mui/icons-material/Check";
import ContentCopyIcon from "@mui/icons-material/ContentCopy";
import PersonIcon from "@mui/icons-material/Person";
import Avatar from "@mui/material/Avatar";
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { mailtoAddress } from "~/services/session/addresses";
import { useCompany } from "~/services/session/CompanyContext";
import { useCopyOnLongPress } from "~/ui/clipboard/useCopyOnLongPress";
import { TextLink } from "~/ui/text/TextLink";

/**
 * A `dl` has a margin of its own in browsers, which `m: 0` takes away.
 */
const factGrid = { display: "grid", gridTemplateColumns: "repeat(auto-fit, minmax(200px, 1fr))", gap: 3, m: 0 };

/**
 * The heading needs both names: with a `firstName` but no `lastName` it reads "User", not half a
 * name.
 */
type Props = { firstName?: string; lastName?: string; username?: string; phoneNumber?: string };

/** Who is signed in, at the head of the newer settings pages. */
export function UserInfoCard({ firstName, lastName, username, phoneNumber }: Props) {
  // `||` rather than `??`, so that an empty company name becomes "-" too.
  const companyName = useCompany().name || "-";
  return (
    <Card variant="outlined" sx={{ p: 4, boxShadow: "none", overflowWrap: "anywhere" }}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 3, mb: 4 }}>
        <Avatar sx={{ width: 64, height: 64, bgcolor: "primary.main", color: "primary.contrastText" }}>
          <PersonIcon sx={{ fontSize: 36 }} />
        </Avatar>
        <div>
          <Typography variant="h4" component="h2">
            {firstName && lastName ? `${firstName} ${lastName}` : "User"}
          </Typography>
          <Typography color="textSecondary">{companyName}</Typography>
        </div>
      </Stack>
      <Box component="dl" sx={factGrid}>
        <Fact label="Account">{companyName}</Fact>
        <Fact label="Email">{username ? <EmailLink address={username} /> : "-"}</Fact>
        <Fact label="Phone">
          {phoneNumber ? (
            <TextLink href={`tel:${phoneNumber}`} target="_blank" rel="noreferrer">
              {phoneNumber}
            </TextLink>
          ) : (
            "-"
          )}
        </Fact>
      </Box>
    </Card>
  );
}

/**
 * One label with its value. The `dt` and `dd` are valid only inside a `dl`, which may group them
 * in a `div`; that `div` is the grid's cell.
 */
function Fact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div>
      <Typography component="dt" variant="caption" color="textSecondary" sx={{ textTransform: "uppercase" }}>
        {label}
      </Typography>
      <Typography component="dd">{children}</Typography>
    </div>
  );
}

function EmailLink({ address }: { address: string }) {
  // Hovering is followed on the whole row, not on the link, so the button stays in sight while the
  // pointer moves over to it. It also stays while `showCopied` holds, so that the tick can be seen
  // after the pointer has left.
  const copy = useCopyOnLongPress({ value: address });
  return (
    <Stack direction="row" onMouseEnter={copy.handleMouseEnter} onMouseLeave={copy.handleMouseLeave} sx={{ alignItems: "center", gap: 1 }}>
      <TextLink href={mailtoAddress(address)} target="_blank" rel="noreferrer" onClick={copy.handleClick}>
        {address}
      </TextLink>
      {!copy.isMobile && (
        // Unseen rather than absent, so that the keyboard reaches it.
        <IconButton
          size="small"
          aria-label={copy.showCopied ? "Copied" : "Copy email address"}
          onClick={copy.handleCopyToClipboard}
          sx={{ p: 0.5, opacity: copy.isHovered || copy.showCopied ? 1 : 0, "&.Mui-focusVisible": { opacity: 1 } }}
        >
          {copy.showCopied ? <CheckIcon color="success" sx={{ fontSize: 16 }} /> : <ContentCopyIcon sx={{ fontSize: 16 }} />}
        </IconButton>
      )}
    </Stack>
  );
}
