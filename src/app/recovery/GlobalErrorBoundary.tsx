import { Component, type ReactNode, useEffect } from "react";
import { ThemeModeProvider } from "~/ui/theme/ThemeModeProvider";
import { ErrorFallbackPanel } from "./ErrorFallbackPanel";

/** Replaces the whole application with the recovery panel when a render fails or an error reaches the window. */
export class GlobalErrorBoundary extends Component<{ children: ReactNode }, { hasError: boolean }> {
  state = { hasError: false };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  fail = () => this.setState({ hasError: true });

  render() {
    if (!this.state.hasError) return <WindowErrorListener onError={this.fail}>{this.props.children}</WindowErrorListener>;
    return (
      <ThemeModeProvider>
        <ErrorFallbackPanel />
      </ThemeModeProvider>
    );
  }
}

function WindowErrorListener({ children, onError }: { children: ReactNode; onError: (error: Error) => void }) {
  useEffect(() => {
    function report(event: ErrorEvent) {
      // Size-observer notices and foreign scripts' "Script error." carry no error and harm nothing.
      if (event.error == null) return;
      onError(event.error instanceof Error ? event.error : new Error(String(event.error)));
      event.preventDefault();
    }
    window.addEventListener("error", report);
    return () => window.removeEventListener("error", report);
  }, [onError]);

  return children;
}
