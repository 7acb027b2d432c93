import { Component, type ReactNode } from "react";

type Props = { children: ReactNode; error?: string; fallback: ReactNode; onError: (message?: string) => void };

/** An error boundary whose parent owns the error: it reports, and recovers when the parent clears `error`. */
export class ErrorBoundaryReporter extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  componentDidCatch(error: Error | undefined) {
    this.props.onError(error ? error.message || "Unknown error occurred. Consult with the console for more info" : undefined);
  }

  componentDidUpdate() {
    if (this.state.hasFailed && this.props.error) this.setState({ hasFailed: false });
  }

  render() {
    if (this.props.error) return this.props.fallback;
    return this.state.hasFailed ? null : this.props.children;
  }
}
