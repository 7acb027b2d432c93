/*
 * Shows titles, texts, cards, tabs and steps, mostly with fixed content and no state of their own.
 * Two samples need more than markup and have helper components: one connects a button to the
 * copying hook, the other reads the stepper. The steps are prepared as data outside the components
 * and handed to the provider, which makes the current step available to the parts drawn within it.
 */
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import List from "@mui/material/List";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { CheckboxCard } from "~/ui/cards/CheckboxCard";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { FlexCell } from "~/ui/cards/FlexCell";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { SideScrollBox } from "~/ui/cards/SideScrollBox";
import { useCopyOnLongPress } from "~/ui/clipboard/useCopyOnLongPress";
import { SanitizedHtml } from "~/ui/html/SanitizedHtml";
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

/**
 * Works only below StepperProvider, since useStepper reads the stepper from there. On the last
 * step there is nothing to go on to, so confirming is disabled, while closing runs the reset and
 * starts the steps over instead of leaving them.
 */
function StartingOverActions() {
  const { actions, isLastStep } = useStepper();
  return <StepperActions confirmDisabled={isLastStep} onClose={actions.reset} />;
}

/**
 * The actions are only elements at this point: StartingOverActions runs when they are rendered,
 * and by then it is inside the provider. This is why a hook can be used by something written at
 * module level. Two names give two steps, "First step" and "Second step", and the second is the
 * one where isLastStep holds.
 */
const steps = ["First", "Second"].map((name) => ({
  title: `${name} step`,
  content: <Typography>Content</Typography>,
  actions: <StartingOverActions />,
}));

/**
 * The value given to the hook is what gets copied, while the button's label repeats it as plain
 * text, so a change has to be made in both places.
 */
function CopySample() {
  const copy = useCopyOnLongPress({ value: "192.168.1.20" });
  // Passing open puts the tooltip under the control of showCopied, so hovering alone doesn't bring
  // it up. describeChild makes "Copied!" a description of the button, where the title would
  // otherwise replace its accessible name. The click handler serves the plain copy, and the two
  // touch handlers have to be passed as a pair for the hook to tell how long a press lasts.
  return (
    <Row>
      <Tooltip open={copy.showCopied} title="Copied!" describeChild>
        <Button variant="text" onClick={copy.handleCopyToClipboard} onTouchStart={copy.handleTouchStart} onTouchEnd={copy.handleTouchEnd}>
          Copy 192.168.1.20
        </Button>
      </Tooltip>
    </Row>
  );
}

/**
 * Links lead to "#link", a fragment on the current page, in place of a real path. Labels from the
 * shared options double as React keys in the cells and chips, so they have to be different from
 * one another.
 */
export function PageSamples() {
  // Some samples depend on their numbers. The truncated text has 43 characters against a maxLength
  // of 24, so it is long enough to be cut; a shorter text would show nothing. Each chip asks for
  // 220 pixels plus a margin of 16 at the default spacing, so four of them would want 944. The
  // tabs start on "first", which has to equal the value of a panel. SplitButton takes plain
  // strings through options, but objects with a label and an icon through optionsV2.
  return (
    <>
      <Section title="Titles and Text" folders="page, text, clipboard, html">
        <Sample of="PageTitle, PageTitleChips">
          {/* As an element, the title leaves the name of the browser's tab alone. */}
          <PageTitle title={<span>Title</span>} upperSubtitle="Upper subtitle" lowerSubtitle="Lower subtitle" pro verified />
        </Sample>
        <Sample of="InfoItem, LabeledValue">
          <InfoItem title="Model" value="SW-24" />
          <LabeledValue title="IP Address" value="192.168.1.20" />
        </Sample>
        <Sample of="useCopyOnLongPress">
          <CopySample />
        </Sample>
        <Sample of="SanitizedHtml">
          <SanitizedHtml html="<p>Text with <b>markup</b> from the service.</p>" />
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
        <Sample of="FlexCell">
          <Row>
            {options.map(({ label }) => (
              <FlexCell key={label} sx={{ p: 2 }}>
                {label}
              </FlexCell>
            ))}
          </Row>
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
        <Sample of="WorkflowTabs">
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
            <SplitButton style="contained" optionsV2={options.map(({ label }) => ({ label, startIcon: <SettingsOutlined /> }))} />
            <SplitButton options={["Loading"]} isLoading />
          </Row>
        </Sample>
      </Section>
    </>
  );
}
