/*
 * Contains a render error of its children, so that the screen around them survives. React calls
 * getDerivedStateFromError, render then draws the box, and componentDidCatch reports the error.
 * `failed` isn't reset here, so the box stays until the boundary is mounted anew.
 */
import { Component, type ErrorInfo, type ReactNode } from "react";
import { View } from "react-native";
import { captureBoundaryError } from "@/platform/crashCapture";
import { MODULE_CARD_RADIUS } from "./ModuleCard";

interface Props {
  /**
   * Applies to the box alone; working children set their own size.
   */
  height: number;
  radius?: number;
  backgroundColor: string;
  children: ReactNode;
}

/** Error boundary of one card, which leaves an empty box in its place. */
export class WeatherCardBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    const where = componentStack ?? "";
    // The new message adds the component stack, and `cause` keeps the original error with its own
    // stack.
    captureBoundaryError(
      new Error(`Weather card failed to render: ${error.message}\n${where}`, { cause: error }),
    );
  }

  override render() {
    const { height, radius = MODULE_CARD_RADIUS, backgroundColor, children } = this.props;
    if (!this.state.failed) return children;
    return <View style={{ height, backgroundColor, borderRadius: radius }} />;
  }
}
