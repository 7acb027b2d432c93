/*
 * Shows a fixed list of brand names as a wrapping row of text styled like logos, with no props or
 * state.
 */
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import Typography from "@mui/material/Typography";

/**
 * Each name is also its React key, so it may appear only once.
 */
const BRANDS = ["Voltaro", "Keystead", "Sonvale", "Lyrath", "VelmoraPro", "Brevik", "Lutron", "Tarnel", "Oculin", "SkylaneNetworks"];

const wordMark = { maxWidth: { xs: 150, sm: 220 }, fontSize: { xs: 18, sm: 22 }, fontWeight: 700, letterSpacing: 0 };

export function SupportedBrands() {
  // The image role and label make a screen reader announce "Lutron Logo" where the page shows just
  // "Lutron".
  return (
    <Card variant="outlined" sx={{ p: 3 }}>
      <Typography variant="h5" component="h2">
        Velmora supports over 500 models from these brands and more!
      </Typography>
      <Box sx={{ display: "flex", flexWrap: "wrap", columnGap: { xs: 4, sm: 6 }, rowGap: 2, mt: 3 }}>
        {BRANDS.map((brand) => (
          <Typography key={brand} component="span" role="img" aria-label={`${brand} Logo`} color="textSecondary" sx={wordMark}>
            {brand}
          </Typography>
        ))}
      </Box>
    </Card>
  );
}
