import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { NoResultsPlaceholder } from "~/ui/lists/NoResultsPlaceholder";
import { Input } from "~/ui/older/fields/Input";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { PageBase } from "~/ui/page/PageBase";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitleEditable } from "~/ui/page/PageTitleEditable";
import { Placeholder } from "~/ui/page/Placeholder";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { RouteErrorFallback } from "~/ui/routing/RouteErrorFallback";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DeviceRouteTab, DeviceRouteTabs } from "~/ui/tabs/DeviceRouteTabs";
import { Columns, Pane, Row, Sample, Section } from "./Section";
import { options } from "./sampleRecords";

export function FrameSamples() {
  return (
    <Columns
      left={<Frames />}
      right={
        <>
          <RoutedTabs />
          <StandIns />
        </>
      }
    />
  );
}

function Frames() {
  const { enqueueInfoSnackbar } = useSnackbar();
  const submit = () => enqueueInfoSnackbar("Submitted");
  const cancel = () => enqueueInfoSnackbar("Cancelled");
  return (
    <Section title="Frames" folders="page, legacy-form">
      <Sample of="PageBase (this page stands in a BaseLayout)">
        <Pane>
          <PageBase page="sample" title={<span>Title</span>} description="Description">
            <Typography>Content</Typography>
          </PageBase>
        </Pane>
      </Sample>
      <Sample of="PageTitleEditable">
        <EditableTitle />
      </Sample>
      <Sample of="FormPage, Footer">
        <Pane height={240}>
          <FormPage onSubmit={submit} footer={<Footer onCancel={cancel} />}>
            <Stack spacing={5}>
              {options.map(({ id, label }) => (
                <FormField key={id} name={id} label={label} />
              ))}
            </Stack>
          </FormPage>
        </Pane>
      </Sample>
      <Sample of="PageContent">
        <Pane height={240}>
          <PageContent
            onSubmit={submit}
            footer={
              <Box sx={{ p: 2 }}>
                <FormActions onCancel={cancel} />
              </Box>
            }
          >
            <Box sx={{ p: 3 }}>
              {options.map(({ id, label }) => (
                <Input key={id} name={`older-${id}`} label={label} />
              ))}
            </Box>
          </PageContent>
        </Pane>
      </Sample>
    </Section>
  );
}

function EditableTitle() {
  const [title, setTitle] = useState("Editable title");
  const [isEditing, setIsEditing] = useState(false);

  function rename(values: Record<string, string>) {
    setTitle(values.title);
    setIsEditing(false);
  }

  return (
    <Row>
      <PageTitleEditable name="title" value={title} editMode={isEditing} onSuccess={rename} onDiscard={() => setIsEditing(false)} />
      {!isEditing && (
        <Button variant="text" onClick={() => setIsEditing(true)}>
          Rename
        </Button>
      )}
    </Row>
  );
}

function RoutedTabs() {
  return (
    <Section title="Routed Tabs" folders="tabs">
      <Sample of="DeviceRouteTabs, DeviceRouteTab (the tabs of this page are RouteTabs with v2)">
        <DeviceRouteTabs replace>
          {options.map(({ id, label }) => (
            <DeviceRouteTab key={id} to={`/${id}`} label={label}>
              <Typography>Content of {label}</Typography>
            </DeviceRouteTab>
          ))}
        </DeviceRouteTabs>
      </Sample>
    </Section>
  );
}

function StandIns() {
  return (
    <Section title="In Place of Content" folders="page, lists, routing, feedback">
      <Sample of="Placeholder">
        <Placeholder id="sample" iconId="sample-icon" icon="popup-alert" title="Title" description="Description" />
      </Sample>
      <Sample of="NoResultsPlaceholder">
        <NoResultsPlaceholder />
      </Sample>
      <Sample of="LoadingScreen">
        <Pane height={60}>
          <LoadingScreen />
        </Pane>
      </Sample>
      <Sample of="RouteErrorFallback">
        <RouteErrorFallback error="Sample" />
      </Sample>
    </Section>
  );
}
