/*
 * Stacks the settings, subscription and maintenance cards of one project. A dealer mapping error
 * keeps the settings card, puts a notice above it and drops the other two.
 */
import Stack from "@mui/material/Stack";
import { ProjectConfigurationCardList } from "../configuration-cards/ProjectConfigurationCardList";
import { ManagedElsewhereAlert } from "./cardParts";
import { KeysteadProjectSettingsCard } from "./KeysteadProjectSettingsCard";
import { KeysteadSubscriptionCard } from "./KeysteadSubscriptionCard";
import type { ProjectsView } from "./useProjectsView";

/** The view's first project with its subscription and its maintenance, in place of a card for each project. */
export function CombinedProjectView({ view }: { view: ProjectsView }) {
  // An empty list gives undefined here and the view draws nothing; the grid above it then offers
  // the set-up, if there is one.
  const controller = view.projects.at(0);
  if (!controller) return null;
  return (
    <Stack key={controller.deviceId} sx={{ gap: 3 }}>
      {view.isDealerMappingError && <ManagedElsewhereAlert />}
      <KeysteadProjectSettingsCard controller={controller} projectType={view.projectType} />
      {!view.isDealerMappingError && (
        <>
          <KeysteadSubscriptionCard />
          <ProjectConfigurationCardList controller={controller} />
        </>
      )}
    </Stack>
  );
}
