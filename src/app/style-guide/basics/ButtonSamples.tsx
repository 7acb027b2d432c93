import Add from "@mui/icons-material/Add";
import ArrowBack from "@mui/icons-material/ArrowBack";
import Delete from "@mui/icons-material/Delete";
import Radar from "@mui/icons-material/Radar";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton from "@mui/material/IconButton";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { Link } from "react-router";
import { Row, Section } from "../Section";

const sizes = ["medium", "small"] as const;

export function ButtonSamples() {
  return (
    <>
      <Section title="Buttons">
        <ButtonRows variant="contained" label="Contained" />
        <Divider />
        <ButtonRows variant="outlined" label="Outlined" />
        <Divider />
        {sizes.map((size) => (
          <Row key={size}>
            <Button variant="text" size={size}>
              Text
            </Button>
            <Button variant="text" size={size} disabled>
              Text
            </Button>
          </Row>
        ))}
      </Section>
      <Section title="Buttons w/ Icons">
        {sizes.map((size) => (
          <Row key={size}>
            <Button size={size} startIcon={<Add />}>
              Add
            </Button>
            <Button size={size} startIcon={<Add />} disabled>
              Disabled
            </Button>
          </Row>
        ))}
        {sizes.map((size) => (
          <Row key={size}>
            <Button variant="outlined" size={size} startIcon={<Delete />}>
              Delete
            </Button>
            <Button variant="outlined" size="small" startIcon={<Delete />} disabled>
              Disabled
            </Button>
          </Row>
        ))}
      </Section>
      <Section title="Icon Buttons">
        <Row>
          <IconButton size="large" color="primary" aria-label="go back">
            <ArrowBack />
          </IconButton>
          <IconButton size="large" color="primary" aria-label="go back" disabled>
            <ArrowBack />
          </IconButton>
        </Row>
      </Section>
      <LoadingButtons />
    </>
  );
}

function ButtonRows({ variant, label }: { variant: "contained" | "outlined"; label: string }) {
  return sizes.map((size) => (
    <Row key={size}>
      <Button variant={variant} size={size}>
        {label}
      </Button>
      <Button variant={variant} size={size} disabled>
        Disabled
      </Button>
      {/* The page's own fragment is the router's: a plain href would leave the guide. */}
      <Button variant={variant} size={size} component={Link} to="#link">
        Link
      </Button>
    </Row>
  ));
}

function LoadingButtons() {
  const [loading, setLoading] = useState(true);
  const sample = { loading, onClick: () => setLoading(true) };
  return (
    <Section
      title="Loading Buttons"
      action={<FormControlLabel label="Loading" control={<Switch checked={loading} onChange={(_, isOn) => setLoading(isOn)} />} />}
    >
      {(["contained", "outlined"] as const).map((variant) => (
        <Row key={variant}>
          <Button {...sample} variant={variant} loadingIndicator="Loading...">
            Fetch data
          </Button>
          <Button {...sample} variant={variant} loadingPosition="start" startIcon={<Radar />}>
            Scan
          </Button>
          <Button {...sample} variant={variant} disabled>
            disabled
          </Button>
        </Row>
      ))}
    </Section>
  );
}
