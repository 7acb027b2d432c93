import { StyledEngineProvider } from "@mui/material/styles";
import { QueryClientProvider } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { Provider } from "react-redux";
import { createHashRouter, useRouteError } from "react-router";
import { RouterProvider } from "react-router/dom";
import { useIsPageEnding } from "~/services/page";
import { queryClient } from "~/services/queryClient";
import { store } from "~/services/store";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { noteVisit } from "~/ui/routing/visitedPaths";
import { SnackbarHost } from "~/ui/snackbar/SnackbarHost";
import { SnackbarQueueProvider } from "~/ui/snackbar/SnackbarQueueProvider";
import { PageStyles } from "~/ui/theme/PageStyles";
import { ThemeModeProvider } from "~/ui/theme/ThemeModeProvider";
import { GlobalErrorBoundary } from "./recovery/GlobalErrorBoundary";

/** The router would draw an error page of its own. */
function PassErrorOn(): never {
  throw useRouteError();
}

function UntilReload({ children }: { children: ReactNode }) {
  return useIsPageEnding() ? <LoadingScreen /> : children;
}

/** The router lives as long as the page; each frame brings its own table of routes below this one. */
export function createAppRouter(root: ReactNode) {
  const element = (
    <SnackbarQueueProvider>
      <SnackbarHost>
        <UntilReload>{root}</UntilReload>
      </SnackbarHost>
    </SnackbarQueueProvider>
  );
  const router = createHashRouter([{ path: "*", element, ErrorBoundary: PassErrorOn }]);
  noteVisit(router.state.location.pathname);
  router.subscribe(({ location }) => noteVisit(location.pathname));
  return router;
}

/** What every screen may count on, signed in or not. */
export function AppProviders({ router }: { router: ReturnType<typeof createAppRouter> }) {
  return (
    <StyledEngineProvider injectFirst>
      <PageStyles />
      <GlobalErrorBoundary>
        <QueryClientProvider client={queryClient}>
          <Provider store={store}>
            <ThemeModeProvider>
              {/* With transitions a page that was left would stay, streams and polls included, until the next one has loaded. */}
              <RouterProvider router={router} useTransitions={false} />
            </ThemeModeProvider>
          </Provider>
        </QueryClientProvider>
      </GlobalErrorBoundary>
    </StyledEngineProvider>
  );
}
