import NotesIcon from "@mui/icons-material/Notes";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { copyToClipboardWithNotice } from "~/ui/clipboard/copyToClipboardWithNotice";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { groupOf, type Offer, offerKey, type useWebConnect } from "./useWebConnect";

const ICONS: Record<string, "connect-ssh" | "connect-telnet"> = { SSH: "connect-ssh", TELNET: "connect-telnet" };

const layout = {
  display: "grid",
  alignItems: "center",
  columnGap: 3,
  py: 3,
  gridTemplateColumns: { xs: "max-content minmax(48px, 1fr) auto", md: "160px 100px 1fr auto" },
  gridTemplateAreas: { xs: '"protocol port control" "more more more"', md: '"protocol port more control"' },
};

function Fact({ label, value, id }: { label: string; value: string | number; id?: string }) {
  return (
    <div>
      <Typography variant="caption" color="textSecondary" sx={{ textTransform: "uppercase" }}>
        {label}
      </Typography>
      <Typography id={id} sx={{ overflowWrap: "anywhere" }}>
        {value}
      </Typography>
    </div>
  );
}

export function OfferRow({
  offer,
  agentId,
  userName,
  setUserName,
  link,
  busyKeys,
  connect,
}: ReturnType<typeof useWebConnect> & { offer: Offer }) {
  const { enqueueSnackbar } = useSnackbar();
  const group = groupOf(offer);
  const copyLink = () =>
    copyToClipboardWithNotice(link, "URL was copied", (text, variant) => enqueueSnackbar(text, { variant, autoHideDuration: 3000 }));

  return (
    <Box role="group" aria-label={`${offer.protocol} on port ${offer.port}`} sx={layout}>
      <Fact label="Device Protocol" value={offer.protocol} />
      <Fact label="Port" value={offer.port} />
      {offer.protocol === "SSH" && (
        <TextField
          id="userName__input"
          name="userName"
          label="User (If applicable)"
          placeholder="root"
          value={userName}
          onChange={({ target }) => setUserName(target.value)}
          slotProps={{ htmlInput: { maxLength: 32 }, inputLabel: { shrink: true } }}
          sx={{ gridArea: "more", mt: { xs: 3, md: 0 } }}
        />
      )}
      {group === "application" && link && (
        <Stack direction="row" sx={{ gridArea: "more", alignItems: "center", gap: 3, mt: { xs: 3, md: 0 } }}>
          <Fact label="Url Stream" value={link} id="generateLink__button" />
          <Button variant="text" startIcon={<NotesIcon />} onClick={copyLink} sx={{ flexShrink: 0 }}>
            Copy URL
          </Button>
        </Stack>
      )}
      <Button
        variant="text"
        endIcon={<FontIcon variant={ICONS[offer.protocol] ?? "connect-local-ui"} />}
        loadingPosition="end"
        loading={busyKeys.includes(offerKey(offer))}
        disabled={group === "commandLine" && !agentId}
        onClick={() => connect(offer)}
        sx={{ gridArea: "control", textTransform: "uppercase" }}
      >
        {group === "application" ? "Open Connection" : "Connect"}
      </Button>
    </Box>
  );
}
