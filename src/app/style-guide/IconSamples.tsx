import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { Logo, StackedLogo } from "~/ui/brand/Logo";
import { DeviceHealth, deviceHealthStatuses } from "~/ui/health/DeviceHealth";
import { HealthDot } from "~/ui/health/HealthDot";
import { DeviceIcon } from "~/ui/icons/DeviceIcon";
import { FaceplateIcon } from "~/ui/icons/FaceplateIcon";
import { FontIcon } from "~/ui/icons/FontIcon";
import { glyphs } from "~/ui/icons/glyphs";
import { CodeName, Row, Sample, Section } from "./Section";

export function IconSamples() {
  return (
    <Stack spacing={3}>
      <Section title="Health and Devices" folders="health, icons, brand">
        <Sample of="HealthDot, deviceHealthStatuses">
          {Object.values(DeviceHealth).map((health) => (
            <Row key={health}>
              <HealthDot health={health} />
              {deviceHealthStatuses[health][3]}
              <Typography>{health}</Typography>
            </Row>
          ))}
        </Sample>
        <Sample of="DeviceIcon, FaceplateIcon">
          <Row>
            {Object.values(ConnectionState).map((state) => (
              <DeviceIcon key={state} type="SWITCH" size="x-large" displayStatus connectionState={state} />
            ))}
            <FaceplateIcon />
            <FaceplateIcon hasUps />
          </Row>
        </Sample>
        <Sample of="Logo, StackedLogo">
          <Row>
            <Logo width={140} />
            <StackedLogo />
          </Row>
        </Sample>
      </Section>
      <Section title="FontIcon" folders="icons">
        <Box sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(140px, 1fr))", gap: 3 }}>
          {Object.keys(glyphs)
            .toSorted()
            .map((name) => (
              <Stack key={name} sx={{ alignItems: "center", gap: 1, textAlign: "center" }}>
                <FontIcon variant={name} size="x-large" />
                <CodeName>{name}</CodeName>
              </Stack>
            ))}
        </Box>
      </Section>
    </Stack>
  );
}
