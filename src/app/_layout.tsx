export { DiagnosticErrorBoundary as ErrorBoundary } from "@/shell/DiagnosticErrorBoundary";
export { RootLayout as default } from "@/shell/RootLayout";
