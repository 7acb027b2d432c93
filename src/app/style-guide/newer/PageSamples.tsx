import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import List from "@mui/material/List";
import Typography from "@mui/material/Typography";
import { CheckboxCard } from "~/ui/cards/CheckboxCard";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { SideScrollBox } from "~/ui/cards/SideScrollBox";
import { SplitButton } from "~/ui/menus/SplitButton";
import { PageTitle } from "~/ui/page/PageTitle";
import { WorkflowPanel, WorkflowTabs } from "~/ui/tabs/WorkflowTabs";
import { InfoItem } from "~/ui/text/InfoItem";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { ListItem } from "~/ui/text/ListItem";
import { TextLink } from "~/ui/text/TextLink";
import { TooltipCompat } from "~/ui/text/TooltipCompat";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { StepContent } from "~/ui/wizard/StepContent";
import { StepperActions } from "~/ui/wizard/StepperActions";
import { StepperProvider, useStepper } from "~/ui/wizard/StepperProvider";
import { Row, Sample, Section } from "../Section";
import { options } from "../sampleRecords";

function StartingOverActions() {
  const { actions, isLastStep } = useStepper();
  return <StepperActions confirmDisabled={isLastStep} onClose={actions.reset} />;
}

const steps = ["First", "Second"].map((name) => ({
  title: `${name} step`,
  content: <Typography>Content</Typography>,
  actions: <StartingOverActions />,
}));

export function PageSamples() {
  return (
    <>
      <Section title="Titles and Text" folders="page, text">
        <Sample of="PageTitle, PageTitleChips">
          {/* As an element, the title leaves the name of the browser's tab alone. */}
          <PageTitle title={<span>Title</span>} upperSubtitle="Upper subtitle" lowerSubtitle="Lower subtitle" pro verified />
        </Sample>
        <Sample of="InfoItem, LabeledValue">
          <InfoItem title="Model" value="SW-24" />
          <LabeledValue title="IP Address" value="192.168.1.20" />
        </Sample>
        <Sample of="ListItem">
          <List disablePadding>
            <ListItem title="Title" description="Description" to="#link" />
          </List>
        </Sample>
        <Sample of="TruncatedText, TooltipCompat, TextLink">
          <TruncatedText showTooltip maxLength={24}>
            A text that is longer than its place allows
          </TruncatedText>
          <Row>
            <TooltipCompat content="Tooltip">
              <Button variant="outlined">With a tooltip</Button>
            </TooltipCompat>
            <TextLink to="#link">Link</TextLink>
          </Row>
        </Sample>
      </Section>
      <Section title="Cards" folders="cards">
        <Sample of="CollapseCard">
          <CollapseCard title="Title" subtitle="Subtitle">
            <Typography>Content</Typography>
          </CollapseCard>
        </Sample>
        <Sample of="SettingsCard">
          <SettingsCard icon={<SettingsOutlined />} title="Title" description="Description" linkTo="#link" />
        </Sample>
        <Sample of="ConfigureCard">
          <ConfigureCard title="Title" titleDescription="Description">
            <Typography>Content</Typography>
          </ConfigureCard>
        </Sample>
        <Sample of="CheckboxCard">
          <CheckboxCard label="Label" sublabel="Sublabel" />
        </Sample>
        <Sample of="SideScrollBox">
          <SideScrollBox>
            {options.map(({ label }) => (
              <Chip key={label} label={label} sx={{ width: 220, mr: 2 }} />
            ))}
          </SideScrollBox>
        </Sample>
      </Section>
      <Section title="Tabs and Steps" folders="tabs, wizard, menus">
        <Sample of="WorkflowTabs (the tabs of this page are RouteTabs)">
          <WorkflowTabs defaultValue="first">
            <WorkflowPanel label="First" value="first">
              First panel
            </WorkflowPanel>
            <WorkflowPanel label="Second" value="second">
              Second panel
            </WorkflowPanel>
          </WorkflowTabs>
        </Sample>
        <Sample of="StepperProvider, StepContent, StepperActions">
          <StepperProvider steps={steps}>
            <StepContent />
          </StepperProvider>
        </Sample>
        <Sample of="SplitButton">
          <Row>
            <SplitButton options={options.map(({ label }) => label)} />
          </Row>
        </Sample>
      </Section>
    </>
  );
}
