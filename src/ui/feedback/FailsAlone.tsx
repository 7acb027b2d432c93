import { Component, type ReactNode } from "react";
import { ReadFailure } from "./ReadFailure";

type Props = { text: string; children: ReactNode };

/** When its children throw while drawing, a notice takes their place and the page around them stays. Reload mounts them anew. */
export class FailsAlone extends Component<Props, { hasFailed: boolean }> {
  state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  render() {
    if (!this.state.hasFailed) return this.props.children;
    return <ReadFailure text={this.props.text} onReload={() => this.setState({ hasFailed: false })} />;
  }
}
